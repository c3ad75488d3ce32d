export {getMarkupLength, type Mention, type MentionPart, parseMentions, toPlainText} from './markup';
export {MentionSuggestions} from './MentionSuggestions';
export {MentionText} from './MentionText';
export {useMentionInput} from './useMentionInput';
