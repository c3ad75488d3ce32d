export {ClickableLink} from './ClickableLink';
export {isWebLink, openLink, openWithSystem} from './openLink';
export {openWithErrorToast} from './openWithErrorToast';
