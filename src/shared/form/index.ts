export {ChangedNote} from './ChangedNote';
export {DatePicker} from './DatePicker';
export {FormDatePicker} from './FormDatePicker';
export {FormElementControl} from './FormElementControl';
export {FormNumberInput} from './FormNumberInput';
export {FormPage} from './FormPage';
export {InputAutoSave} from './InputAutoSave';
export {NumberInput} from './NumberInput';
export {
  createOnce,
  findSent,
  isEqual,
  type ItemCreation,
  newMemory,
  type Sending,
  type SendingMemory,
} from './createOnce';
export {type Draft, draftOf, type KeptDraft} from './draft';
export {useFocusOnOpen} from './useFocusOnOpen';
export {useDelete} from './useDelete';
export {formRecord, useFormDraft} from './useFormDraft';
export {useInterrupted} from './useInterrupted';
export {noteRecord, useKeptNote} from './useKeptNote';
export {useKeptState} from './useKeptState';
export {useStepGuard} from './useStepGuard';
export {type Attempt, type Creation, deliver, findInterrupted, newAttempt, sendingOf} from './saving';
export {useClosing, useIsBeingSaved, useSave, useSaveAndClose, useSaveEach} from './useSave';
export {useSaveItem} from './useSaveItem';
export {FormProviderWithSchema, useFormSchema, useIsRequiredSchemaField} from './schema';
export {optionalTypedNumber, type ReadingOptions, readTypedNumber, typedNumber} from './typedNumber';
