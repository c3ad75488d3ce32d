import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useRef} from 'react';

import {backButton} from '@/platform/backButton';

/** Takes the back button, in a browser Escape too, for something that stands in a screen, while that screen shows. */
export function useBackButton(isTaken: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const latest = useRef(onBack);
  useEffect(() => {
    latest.current = onBack;
  });
  useEffect(() => {
    if (!isTaken) return;
    const isInFront = () => !navigation || navigation.isFocused();
    return backButton.take({isInFront, onBack: () => latest.current()});
  }, [isTaken, navigation]);
}
