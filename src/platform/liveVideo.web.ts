export {createLiveVideo} from './liveVideoStandIn';
