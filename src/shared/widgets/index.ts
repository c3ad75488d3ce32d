export {FailedWidget, getLoadedList, hasFieldFailed, hasLoadFailed, type WidgetQuery} from './FailedWidget';
export {lazyWidget} from './lazyWidget';
export {useRefreshedWidget} from './useRefreshedWidget';
export type {WidgetComponent, WidgetFetchOptions} from './widget.types';
