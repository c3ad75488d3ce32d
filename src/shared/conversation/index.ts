export {clientListQueries} from './clientListQueries';
export {getLatestMessageLine} from './getLatestMessageLine';
export {markMessagesRead} from './markMessagesRead';
