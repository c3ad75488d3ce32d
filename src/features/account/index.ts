export {useBenefits} from './you/useBenefits';
export {useReferrals} from './you/useReferrals';
export {getYouScreen, useSettingsScreens} from './screens';
