export {BrokenNotice} from './BrokenNotice';
export {ContactSupportButton} from './ContactSupportButton';
export {ErrorBoundary} from './ErrorBoundary';
export {ErrorScreen} from './ErrorScreen';
export {isNotFound, NotFoundScreen} from './NotFoundScreen';
export {RestartScreen} from './RestartScreen';
export {RetryAlert} from './RetryAlert';
export {ScreenBoundary} from './ScreenBoundary';
export {SilentErrorBoundary} from './SilentErrorBoundary';
