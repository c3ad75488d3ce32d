import {useIsFocused} from '@react-navigation/native';
import {StatusBar as SystemStatusBar, type StatusBarProps as SystemStatusBarProps} from 'expo-status-bar';
import {useContext} from 'react';
import {StatusBar as NativeStatusBar, StyleSheet, View} from 'react-native';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';

import {useTheme} from '@/ui';
import {isLight} from '@/ui/legacy';

interface StatusBarProps extends Omit<SystemStatusBarProps, 'style' | 'animated'> {
  /** The colour of its texts; "on-primary" goes by the coach's colour. */
  style?: SystemStatusBarProps['style'] | 'on-primary';
  backgroundColor?: string;
}

/** The phone's status bar while the screen that holds this is in front. */
export function StatusBar({style = 'dark', backgroundColor, ...props}: StatusBarProps) {
  const isFocused = useIsFocused();
  const {coachTextOnPrimary} = useTheme().color;
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0;
  if (!isFocused) return null;
  const onPrimary = isLight(coachTextOnPrimary.val) ? 'light' : 'dark';
  return (
    <>
      <SystemStatusBar {...props} animated style={style === 'on-primary' ? onPrimary : style} />
      {/* Screens reach up to the phone's edge, where the bar has no colour of its own. */}
      {backgroundColor && <View pointerEvents="none" style={[styles.background, {height: top, backgroundColor}]} />}
    </>
  );
}

/** Known on Android alone. */
StatusBar.height = NativeStatusBar.currentHeight;

const styles = StyleSheet.create({background: {position: 'absolute', top: 0, left: 0, right: 0}});
