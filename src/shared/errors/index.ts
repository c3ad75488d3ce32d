export {BrokenNotice} from './BrokenNotice';
export {ContactSupportButton} from './ContactSupportButton';
export {ErrorBoundary} from './ErrorBoundary';
export {ErrorScreen} from './ErrorScreen';
export {GoneScreen, isGone} from './GoneScreen';
export {QuietBoundary} from './QuietBoundary';
export {RestartScreen} from './RestartScreen';
export {RetryAlert} from './RetryAlert';
export {ScreenBoundary} from './ScreenBoundary';
