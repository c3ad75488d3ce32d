export {recordedTask} from './recordedTask';
export {trackingQueries} from './trackingQueries';
