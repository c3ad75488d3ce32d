import {useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

/** The padding that, with the safe area's inset, keeps a screen's content `distance` from the bottom edge. */
export function useScreenBottomPadding(distance = 16) {
  const {bottom} = useSafeAreaInsets();
  const paddingBottom = Math.max(0, distance - bottom);
  return useMemo(() => ({paddingBottom}), [paddingBottom]);
}
