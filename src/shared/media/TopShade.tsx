import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {StyleSheet} from 'react-native';

const COLORS = [transparentize('black', 0.4), transparentize('black', 1)] as const;

/** Lies behind what stands at the top of a picture in white, so that it can be read on every picture. */
export const TopShade = () => <LinearGradient colors={COLORS} style={styles.shade} />;

const styles = StyleSheet.create({
  /** Beyond what it lies behind, so that it ends softly. */
  shade: {...StyleSheet.absoluteFill, bottom: -32, pointerEvents: 'none'},
});
