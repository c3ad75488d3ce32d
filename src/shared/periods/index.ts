export {CalendarStrip} from './CalendarStrip';
export {DateNavigator} from './DateNavigator';
export {getDateRangeForPeriod, Period} from './dateRanges';
export type {DateRange} from './dateRanges';
export {getDayInterval, useDateInterval} from './useDateInterval';
export {todayScreenStore, useResetOvernight, useWidgetDate, widgetDateAtom} from './widgetDate';
