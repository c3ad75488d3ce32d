export {CalendarStrip} from './CalendarStrip';
export {DateNavigator} from './DateNavigator';
export type {DateRange} from './dateRanges';
export {getDateRangeForPeriod, Period} from './dateRanges';
export {getDayInterval, useDateInterval} from './useDateInterval';
export {hasCome, todayScreenStore, useWidgetDate, widgetDateAtom} from './widgetDate';
