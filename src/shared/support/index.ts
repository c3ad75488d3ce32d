export {useSupport} from './useSupport';
