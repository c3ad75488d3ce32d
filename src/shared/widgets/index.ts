export {FailedWidget, hasFailedAlone, isMissing} from './FailedWidget';
export {lazyWidget} from './lazyWidget';
export {useRefreshedWidget} from './useRefreshedWidget';
export type {WidgetComponent, WidgetFetchOptions} from './widget.types';
