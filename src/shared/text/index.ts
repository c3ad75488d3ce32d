export {ExpandableText} from './ExpandableText';
export {RichText} from './RichText';
