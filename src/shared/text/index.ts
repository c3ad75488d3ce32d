export {cleanMeasurementReminderText} from './cleanMeasurementReminderText';
export {ExpandableText} from './ExpandableText';
export {Linkify} from './Linkify';
export {RichText} from './RichText';
