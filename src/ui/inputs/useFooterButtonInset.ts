import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useScreenBottomPadding} from './useScreenBottomPadding';

/**
 * Distance between a screen's main buttons and the bottom edge. The same on all screens, so that buttons don't jump.
 */
export function useFooterButtonInset() {
  const {bottom} = useSafeAreaInsets();
  return bottom + useScreenBottomPadding(32).paddingBottom;
}
