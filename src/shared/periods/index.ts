export {CalendarStrip} from './CalendarStrip';
export {DateNavigator} from './DateNavigator';
export type {DateRange} from './dateRanges';
export {getDateRangeForPeriod, Period} from './dateRanges';
export {getDayInterval, useDateInterval} from './useDateInterval';
export {todayScreenStore, useForgetOvernight, useWidgetDate, widgetDateAtom} from './widgetDate';
