import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {StyleSheet} from 'react-native';

const COLORS = [transparentize('black', 0.4), transparentize('black', 1)] as const;

/** Darkens the top of an image so that white text stays readable. */
export const TopShade = () => <LinearGradient colors={COLORS} style={styles.shade} />;

const styles = StyleSheet.create({
  /** Extends below the text for a soft edge. */
  shade: {...StyleSheet.absoluteFill, bottom: -32, pointerEvents: 'none'},
});
