export {useMobileBranding} from './useMobileBranding';
