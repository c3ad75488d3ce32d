import type {TextInputProps} from 'react-native';

import {useMobileTranslation} from '@/i18n';

interface FieldState {
  isRequired: boolean;
  isInvalid: boolean;
  errorMessage?: string;
  /** The `nativeID` of the text that shows the error message. */
  errorId?: string;
}

/** What a screen reader says of a field beside its name: that it must be filled in, that it is wrong, and why. */
export function useFieldState({isRequired, isInvalid, errorMessage, errorId}: FieldState) {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return {
    // A browser has properties for all of it, a phone has the hint.
    'aria-required': isRequired || undefined,
    'aria-invalid': isInvalid || undefined,
    'aria-describedby': errorMessage ? errorId : undefined,
    accessibilityHint: [isRequired && t('required'), errorMessage].filter(Boolean).join('. ') || undefined,
  } as TextInputProps;
}
