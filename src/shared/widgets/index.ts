export {FailedWidget, getLoadedList, hasFieldFailed, hasLoadFailed, type WidgetQuery} from './FailedWidget';
export {lazyWidget} from './lazyWidget';
export {useRefreshWidgetOnReturn} from './useRefreshWidgetOnReturn';
export type {WidgetComponent, WidgetFetchOptions} from './widget.types';
