export {getClientListScreen, useClientListScreens} from './screens';
