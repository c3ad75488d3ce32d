export {getEndOfDay} from './getEndOfDay';
export {deepMap, mapNumsToDates, type WithDates} from './mapNumsToDates';
export {useDefaultToToday} from './useDefaultToToday';
