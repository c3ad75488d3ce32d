export {ClientTabNavigator} from './ClientTabNavigator';
