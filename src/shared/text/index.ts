export {EmptyState} from './EmptyState';
export {ExpandableText} from './ExpandableText';
export {LinkCard} from './LinkCard';
export {RichText} from './RichText';
