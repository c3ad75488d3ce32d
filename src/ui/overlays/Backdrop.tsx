import {Pressable, StyleSheet} from 'react-native';

import {OpeningPressGuard} from './doublePress';

interface BackdropProps {
  /** As a rule, it closes the overlay. */
  onPress?: () => void;
  testID?: string;
}

/** What can be pressed beside an overlay's content. It fills what it stands in. */
export function Backdrop({onPress, testID}: BackdropProps) {
  return (
    <>
      <Pressable testID={testID} accessible={false} tabIndex={-1} style={StyleSheet.absoluteFill} onPress={onPress} />
      <OpeningPressGuard />
    </>
  );
}
