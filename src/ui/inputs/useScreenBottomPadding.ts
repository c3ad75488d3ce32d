import {useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

/** The padding to add to the safe area inset so that content ends `distance` above the bottom edge. */
export function useScreenBottomPadding(distance = 16) {
  const {bottom} = useSafeAreaInsets();
  const paddingBottom = Math.max(0, distance - bottom);
  return useMemo(() => ({paddingBottom}), [paddingBottom]);
}
