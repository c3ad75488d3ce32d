/*
 * Repeats a password login that stopped at the second factor. The credentials come from
 * `pendingLogin`, where the earlier step left them, and go out again with or without a code;
 * errors return through `onError` as a toast or a message.
 */
import {useEffect, useState} from 'react';

import {TwoFactorAuthenticationCodeInvalidError, TwoFactorAuthenticationViaEmailError} from '@/core/login/loginErrors';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Toast} from '@/ui';

import {pendingLogin} from './pendingLogin';
import {useLoginWithEmailAndPassword} from './useLoginWithEmailAndPassword';

/** Sends the login again with the code. Without a code, the server emails a new one. */
export function useSecondFactor() {
  const {t} = useMobileTranslation({keyPrefix: 'twoFactorAuthentication'});
  // Read on the first render and then kept, so later changes to `pendingLogin` don't affect this
  // screen.
  const [credentials] = useState(pendingLogin.credentials);
  const {isSaving: isSubmitting, save} = useSave({module: 'useSecondFactor'});
  const [errorMessage, setErrorMessage] = useState<string>();

  useEffect(
    () => () => {
      // The password shouldn't stay in shared memory after the screen closes.
      pendingLogin.credentials = null;
    },
    [],
  );

  const {loginWithEmailAndPassword} = useLoginWithEmailAndPassword({
    onError: (error, message) => {
      // For a request without a code, this error means that the email was sent, so it's shown as a
      // success.
      if (error instanceof TwoFactorAuthenticationViaEmailError)
        Toast.show({title: t('sent_email_again'), status: 'success'});
      else
        setErrorMessage(
          error instanceof TwoFactorAuthenticationCodeInvalidError ? t('code_did_not_match_error') : message,
        );
    },
  });

  const submit = async (code?: string) => {
    if (!credentials) return;
    setErrorMessage(undefined);
    await save(() =>
      loginWithEmailAndPassword(code ? {...credentials, twoFactorAuthenticationCode: code} : credentials),
    );
  };

  return {submit, isSubmitting, errorMessage, clearError: () => setErrorMessage(undefined)};
}
