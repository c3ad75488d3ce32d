import {useFocusEffect, useRoute} from '@react-navigation/native';
import {useCallback} from 'react';

import {Toast} from '@/ui';

/** Shows what a sign-in outside the login screen has failed with: when the screen comes to the front, or at once. */
export function useErrorFromLink() {
  // New parameters are a new failure, also when the text is the same.
  const params = useRoute().params as {errorMessage?: string} | undefined;
  useFocusEffect(
    useCallback(() => {
      if (params?.errorMessage) Toast.show({title: params.errorMessage, status: 'error'});
    }, [params]),
  );
}
