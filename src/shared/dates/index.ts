export {getEndOfDay} from './getEndOfDay';
export {deepMap, mapNumsToDates, type WithDates} from './mapNumsToDates';
export {useTodayInForm} from './useTodayInForm';
