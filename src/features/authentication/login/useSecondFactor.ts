import {useEffect, useState} from 'react';

import {TwoFactorAuthenticationCodeInvalidError, TwoFactorAuthenticationViaEmailError} from '@/core/login/loginErrors';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {loginUnderWay} from './loginUnderWay';
import {useLoginWithEmailAndPassword} from './useLoginWithEmailAndPassword';

/** Repeats the login that asked for a second factor, with a code or, to have a new one mailed, without. */
export function useSecondFactor() {
  const {t} = useMobileTranslation({keyPrefix: 'twoFactorAuthentication'});
  const [credentials] = useState(loginUnderWay.credentials);
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [errorMessage, setErrorMessage] = useState<string>();

  useEffect(
    () => () => {
      loginUnderWay.credentials = null;
    },
    [],
  );

  const {loginWithEmailAndPassword} = useLoginWithEmailAndPassword({
    onError: (error, message) => {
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
    setIsSubmitting(true);
    await loginWithEmailAndPassword(code ? {...credentials, twoFactorAuthenticationCode: code} : credentials);
    setIsSubmitting(false);
  };

  return {submit, isSubmitting, errorMessage, clearError: () => setErrorMessage(undefined)};
}
