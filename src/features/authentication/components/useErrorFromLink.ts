import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect} from 'react';

import {useParams} from '@/shared/navigation';

import {loginFailure} from './loginFailure';

/** Shows why a sign-in outside the login screen has failed. Every login error disappears with the screen. */
export function useErrorFromLink() {
  // New parameters are a new failure, even if the text is the same.
  const params = useParams('Login');
  useEffect(() => {
    if (params?.errorMessage) loginFailure.show(params.errorMessage);
  }, [params]);
  useFocusEffect(useCallback(() => loginFailure.hide, []));
}
