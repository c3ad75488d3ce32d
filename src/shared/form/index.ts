export {ChangedNote} from './ChangedNote';
export {DatePicker} from './DatePicker';
export {FormDatePicker} from './FormDatePicker';
export {FormElementControl} from './FormElementControl';
export {FormNumberInput} from './FormNumberInput';
export {FormPage} from './FormPage';
export {InputAutoSave} from './InputAutoSave';
export {NumberInput} from './NumberInput';
export {useFocusOnOpen} from './useFocusOnOpen';
export {useDelete} from './useDelete';
export {formRecord, useFormDraft} from './useFormDraft';
export {useInterrupted} from './useInterrupted';
export {noteRecord, useKeptNote} from './useKeptNote';
export {useKeptState} from './useKeptState';
export {
  type Attempt,
  type Creation,
  deliver,
  findInterrupted,
  newAttempt,
  type Sending,
  type SendingMemory,
  sendingOf,
} from './saving';
export {type Draft, useClosing, useIsBeingSaved, useSave, useSaveAndClose, useSaveEach} from './useSave';
export {FormProviderWithSchema, useFormSchema, useIsRequiredSchemaField} from './schema';
export {optionalTypedNumber, type ReadingOptions, readTypedNumber, typedNumber} from './typedNumber';
