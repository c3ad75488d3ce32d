export {createLiveVideo} from './liveVideoStub';
