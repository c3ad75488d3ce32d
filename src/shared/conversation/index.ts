export {getLatestMessageLine} from './getLatestMessageLine';
export {markMessagesRead} from './markMessagesRead';
