export {getLiveSessionListScreen, useLiveSessionScreens} from './screens';
export {LiveSessionWidget} from './widgets';
