import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useRef} from 'react';

/** Takes Escape for something that stands in a screen, while that screen shows. An overlay above it takes the key first. */
export function useBackButton(isTaken: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const latest = useRef(onBack);
  useEffect(() => {
    latest.current = onBack;
  });
  useEffect(() => {
    if (!isTaken) return;
    const goBack = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return;
      if (!navigation || navigation.isFocused()) latest.current();
    };
    document.addEventListener('keydown', goBack);
    return () => document.removeEventListener('keydown', goBack);
  }, [isTaken, navigation]);
}
