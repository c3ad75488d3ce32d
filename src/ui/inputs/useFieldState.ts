import type {TextInputProps} from 'react-native';

import {useMobileTranslation} from '@/i18n';

interface FieldState {
  isRequired: boolean;
  isInvalid: boolean;
  errorMessage?: string;
  /** The `nativeID` of the text that shows the error message. */
  errorId?: string;
}

/** Tells screen readers whether a field is required or invalid, and why. */
export function useFieldState({isRequired, isInvalid, errorMessage, errorId}: FieldState) {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return {
    // Browsers use the `aria` properties, phones only the hint.
    'aria-required': isRequired || undefined,
    'aria-invalid': isInvalid || undefined,
    'aria-describedby': errorMessage ? errorId : undefined,
    accessibilityHint: [isRequired && t('required'), errorMessage].filter(Boolean).join('. ') || undefined,
  } as TextInputProps;
}
