import {Pressable, StyleSheet} from 'react-native';

import {OpeningPressGuard} from './doublePress';

interface BackdropProps {
  /** Usually closes the overlay. */
  onPress?: () => void;
  testID?: string;
}

/** The pressable area around an overlay's content. */
export function Backdrop({onPress, testID}: BackdropProps) {
  return (
    <>
      <Pressable testID={testID} accessible={false} tabIndex={-1} style={StyleSheet.absoluteFill} onPress={onPress} />
      <OpeningPressGuard />
    </>
  );
}
