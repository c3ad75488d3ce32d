export {useLeadOfferScreens} from './screens';
