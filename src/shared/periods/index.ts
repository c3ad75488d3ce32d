export {CalendarStrip} from './CalendarStrip';
export {DateNavigator} from './DateNavigator';
export type {DateRange} from './dateRanges';
export {getDateRangeForPeriod, Period} from './dateRanges';
export {useDateInterval} from './useDateInterval';
export {todayScreenStore, widgetDateAtom} from './widgetDate';
