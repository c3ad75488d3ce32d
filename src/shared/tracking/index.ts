export {trackingQueries} from './trackingQueries';
