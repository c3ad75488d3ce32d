export {deepMap, mapNumsToDates, type WithDates} from './mapNumsToDates';
