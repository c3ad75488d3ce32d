export {ContactSupportButton} from './ContactSupportButton';
export {ErrorBoundary} from './ErrorBoundary';
export {ErrorScreen} from './ErrorScreen';
export {RetryAlert} from './RetryAlert';
