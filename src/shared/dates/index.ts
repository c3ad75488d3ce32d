export {deepMap, mapNumsToDates, type WithDates} from './mapNumsToDates';
export {useTodayInForm} from './useTodayInForm';
