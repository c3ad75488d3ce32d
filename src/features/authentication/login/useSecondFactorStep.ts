import {useNavigation} from '@react-navigation/native';
import {useCallback} from 'react';

import {TwoFactorAuthenticationCodeMissingError, TwoFactorAuthenticationViaEmailError} from '@/core/login/loginErrors';

import type {Credentials} from './loginInBothRegions';
import {pendingLogin} from './pendingLogin';

/** Goes on to the second factor when a login was answered with the demand for one, and tells whether it was. */
export function useSecondFactorStep() {
  const navigation = useNavigation();
  return useCallback(
    (error: Error, credentials: Credentials) => {
      const isViaEmail = error instanceof TwoFactorAuthenticationViaEmailError;
      if (!isViaEmail && !(error instanceof TwoFactorAuthenticationCodeMissingError)) return false;
      pendingLogin.credentials = credentials;
      navigation.navigate('TwoFactorAuthenticationScreen', {
        authenticationMethod: isViaEmail ? 'email' : 'authenticatorApp',
      });
      return true;
    },
    [navigation],
  );
}
