import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useRef} from 'react';
import {BackHandler} from 'react-native';

/** Takes the phone's back button for something that stands in a screen, while that screen shows. */
export function useBackButton(isTaken: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const latest = useRef(onBack);
  useEffect(() => {
    latest.current = onBack;
  });
  useEffect(() => {
    if (!isTaken) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (navigation && !navigation.isFocused()) return false;
      latest.current();
      return true;
    });
    return () => subscription.remove();
  }, [isTaken, navigation]);
}
