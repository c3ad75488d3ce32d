import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {backButton} from '@/platform/backButton';

/** Takes the back button, in a browser Escape too, for something that stands in a screen, while that screen shows. */
export function useBackButton(isTaken: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const goBack = useLatestCallback(onBack);
  useEffect(() => {
    if (!isTaken) return;
    return backButton.take({isInFront: () => !navigation || navigation.isFocused(), onBack: goBack});
  }, [isTaken, navigation, goBack]);
}
