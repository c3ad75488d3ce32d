import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {backButton} from '@/platform/backButton';

/** Handles the back button, and Escape in browsers, while the screen has the focus. */
export function useBackButton(isActive: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const goBack = useLatestCallback(onBack);
  useEffect(() => {
    if (!isActive) return;
    return backButton.addListener({isInFront: () => !navigation || navigation.isFocused(), onBack: goBack});
  }, [isActive, navigation, goBack]);
}
