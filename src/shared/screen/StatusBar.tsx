import {useIsFocused} from '@react-navigation/native';
import {useContext} from 'react';
import {StatusBar as SystemStatusBar, StyleSheet, View} from 'react-native';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';

import {useTheme} from '@/ui';
import {isLight} from '@/ui/legacy';

interface StatusBarProps {
  /** The colour of its texts; "on-primary" goes by the coach's colour. */
  style?: 'light' | 'dark' | 'on-primary';
  backgroundColor?: string;
}

/** The phone's status bar while the screen that holds this is in front. */
export function StatusBar({style = 'dark', backgroundColor}: StatusBarProps) {
  const isFocused = useIsFocused();
  const {coachTextOnPrimary} = useTheme().color;
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0;
  if (!isFocused) return null;
  const onPrimary = isLight(coachTextOnPrimary.val) ? 'light' : 'dark';
  return (
    <>
      <SystemStatusBar animated barStyle={`${style === 'on-primary' ? onPrimary : style}-content`} />
      {/* Screens reach up to the phone's edge, where the bar has no colour of its own. */}
      {backgroundColor && <View pointerEvents="none" style={[styles.background, {height: top, backgroundColor}]} />}
    </>
  );
}

/** Known on Android alone. */
StatusBar.height = SystemStatusBar.currentHeight;

const styles = StyleSheet.create({background: {position: 'absolute', top: 0, left: 0, right: 0}});
