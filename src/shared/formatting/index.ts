export type {DurationPart} from './durationParts';
export {UnitVariant} from './durationParts';
export {formatDateFields} from './formatDateFields';
export {formatDuration} from './formatDuration';
export {formatNumber} from './formatNumber';
export type {DateFormat, FormatDateOptions} from './useFormatDate';
export {useFormatDate, useStartOfWeek} from './useFormatDate';
export {useFormatDuration} from './useFormatDuration';
export {useLocalisedNumberFormat} from './useLocalisedNumberFormat';
