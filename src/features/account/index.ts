export {FeedbackType} from './feedback/feedbackType';
export {useBenefits} from './you/useBenefits';
export {useReferrals} from './you/useReferrals';
export {usePushPermissionOffer} from './push-permission/usePushPermissionOffer';
export {getYouScreen, useSettingsScreens} from './screens';
export {UpsellingWidget} from './widgets';
