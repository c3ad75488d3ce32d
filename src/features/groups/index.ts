export {useGroupsScreens} from './screens';
