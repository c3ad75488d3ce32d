export {useClientInfoScreens} from './screens';
