import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect} from 'react';

import {useParams} from '@/shared/navigation';

import {loginErrorToast} from './loginErrorToast';

/** Shows the error of a login outside the login screen. Leaving the screen hides it. */
export function useExternalLoginError() {
  // Depend on `params`, not the text: the same error can occur again.
  const params = useParams('Login');
  useEffect(() => {
    if (params?.errorMessage) loginErrorToast.show(params.errorMessage);
  }, [params]);
  useFocusEffect(useCallback(() => loginErrorToast.hide, []));
}
