import {useNavigation} from '@react-navigation/native';
import {useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

/**
 * Gives `onComplete` for the button that closes the completed form. It is also called when the client goes back instead, and
 * never a second time.
 */
export function useCompletion(isCompleted: boolean, onComplete: (() => void) | undefined) {
  const navigation = useNavigation();
  const isCalled = useRef(false);
  const complete = useLatestCallback(() => {
    if (!isCompleted || isCalled.current) return;
    isCalled.current = true;
    onComplete?.();
  });
  useEffect(() => navigation.addListener('beforeRemove', () => complete()), [navigation, complete]);
  return onComplete && complete;
}
