export {
  createOnce,
  findCreated,
  isEqual,
  type ItemCreation,
  type PendingCreate,
  type PendingCreateStore,
} from './createOnce';
export {DatePicker} from './DatePicker';
export {type Draft, type PersistedDraft, toDraft} from './draft';
export {FormDatePicker} from './FormDatePicker';
export {FormElementControl} from './FormElementControl';
export {FormNumberInput} from './FormNumberInput';
export {FormPage} from './FormPage';
export {FormProviderWithSchema} from './FormProviderWithSchema';
export {InputAutoSave} from './InputAutoSave';
export {NoteConflict} from './NoteConflict';
export {numberField, type NumberInputOptions, optionalNumberField, parseNumberInput} from './numberField';
export {NumberInput} from './NumberInput';
export {type Attempt, createAttempt, sendUnlessDone} from './sendUnlessDone';
export {noteDraftRecord, useAutoSavedNote} from './useAutoSavedNote';
export {useDelete} from './useDelete';
export {useDeleteInHeader} from './useDeleteInHeader';
export {useFocusOnOpen} from './useFocusOnOpen';
export {formDraftRecord, useFormDraft} from './useFormDraft';
export {usePersistedState} from './usePersistedState';
export {useCloseWhenDone, useIsBeingSaved, useSave, useSaveAndClose, useSaveEach} from './useSave';
export {useSaveItem} from './useSaveItem';
export {useStepGuard} from './useStepGuard';
