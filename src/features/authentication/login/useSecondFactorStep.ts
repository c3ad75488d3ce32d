import {useNavigation} from '@react-navigation/native';
import {useCallback} from 'react';

import {TwoFactorAuthenticationCodeMissingError, TwoFactorAuthenticationViaEmailError} from '@/core/login/loginErrors';

import type {Credentials} from './loginInBothRegions';
import {pendingLogin} from './pendingLogin';

/** Returns a function that opens the second-factor screen if the error asks for it, and returns whether it did. */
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
