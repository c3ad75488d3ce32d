import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useScreenBottomPadding} from './useScreenBottomPadding';

/** How far a screen's main buttons stand above its bottom edge. On all screens alike: from one to the next nothing jumps. */
export function useFooterButtonInset() {
  const {bottom} = useSafeAreaInsets();
  return bottom + useScreenBottomPadding(32).paddingBottom;
}
