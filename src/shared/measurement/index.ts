export {getActivityIconName} from './activityIcons';
export {ensureArray} from './ensureArray';
export {MeasurementListItem} from './MeasurementListItem';
export {MeasurementSystemContext, useMeasurementSystem} from './measurementSystem';
export {Unit} from './Unit';
export type {LengthUnit, MeasureUnit} from './unitConversion';
export {convertLength, measureConverter} from './unitConversion';
export {useLengthConverter} from './useLengthConverter';
