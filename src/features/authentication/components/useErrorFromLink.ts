import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {useParams} from '@/shared/navigation';

import {loginFailure} from './loginFailure';

/** Shows what a sign-in outside the login screen has failed with: when the screen comes to the front, or at once. */
export function useErrorFromLink() {
  // New parameters are a new failure, also when the text is the same.
  const params = useParams('Login');
  useFocusEffect(
    useCallback(() => {
      if (params?.errorMessage) loginFailure.show(params.errorMessage);
    }, [params]),
  );
}
