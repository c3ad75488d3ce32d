export {ClickableLink} from './ClickableLink';
export {isWebLink, openLink, openWithSystem} from './openLink';
export {openOrTell} from './openOrTell';
