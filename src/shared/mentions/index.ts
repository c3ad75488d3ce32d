export {getMarkupLength, type Mention, parseMentions, toPlainText} from './markup';
export {MentionSuggestions} from './MentionSuggestions';
export {MentionText} from './MentionText';
export {useMentionInput} from './useMentionInput';
