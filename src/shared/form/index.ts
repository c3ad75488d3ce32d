export {DatePicker} from './DatePicker';
export {FormDatePicker} from './FormDatePicker';
export {FormElementControl} from './FormElementControl';
export {FormNumberInput} from './FormNumberInput';
export {InputAutoSave} from './InputAutoSave';
export {NumberInput} from './NumberInput';
export {useFocusOnOpen} from './useFocusOnOpen';
export {useSave, useSaveAndClose} from './useSave';
export {FormProviderWithSchema, numberField, useFormSchema, useIsRequiredSchemaField} from './schema';
