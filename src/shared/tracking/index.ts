export {taskCompletionQueue} from './taskCompletionQueue';
export {trackingQueries} from './trackingQueries';
