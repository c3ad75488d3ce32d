import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useState} from 'react';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useIsCovered} from '@/ui/overlays/layers';

/** False while something lies over the screen: another screen, a question, or another app. */
export function useIsWatched() {
  const isCovered = useIsCovered();
  const [isInFront, setIsInFront] = useState(false);
  const [isAppInFront, setIsAppInFront] = useState(true);
  useFocusEffect(
    useCallback(() => {
      setIsInFront(true);
      return () => setIsInFront(false);
    }, []),
  );
  useAppStateEffect({onChange: useCallback(state => setIsAppInFront(state === 'active'), [])});
  return isInFront && isAppInFront && !isCovered;
}
