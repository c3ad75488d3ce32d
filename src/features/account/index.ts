export {FeedbackType} from './feedback/feedbackType';
export {usePushPermissionOffer} from './push-permission/usePushPermissionOffer';
export {useSettingsScreens} from './screens';
export {UpsellingWidget} from './widgets';
