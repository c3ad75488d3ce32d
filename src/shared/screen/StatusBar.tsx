import {useIsFocused} from '@react-navigation/native';
import {useContext} from 'react';
import {StyleSheet, StatusBar as SystemStatusBar, View} from 'react-native';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';

import {useTheme} from '@/ui';
import {isLight} from '@/ui/legacy';

interface StatusBarProps {
  /** Text colour. "on-primary" contrasts with the coach's brand colour. */
  style?: 'light' | 'dark' | 'on-primary';
  backgroundColor?: string;
}

/** Sets the phone's status bar while the screen is focused. */
export function StatusBar({style = 'dark', backgroundColor}: StatusBarProps) {
  const isFocused = useIsFocused();
  const {coachTextOnPrimary} = useTheme().color;
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0;
  if (!isFocused) return null;
  const onPrimary = isLight(coachTextOnPrimary.val) ? 'light' : 'dark';
  return (
    <>
      <SystemStatusBar animated barStyle={`${style === 'on-primary' ? onPrimary : style}-content`} />
      {/* The system's status bar is transparent, so draw the background here. */}
      {backgroundColor && <View pointerEvents="none" style={[styles.background, {height: top, backgroundColor}]} />}
    </>
  );
}

/** Android only. */
StatusBar.height = SystemStatusBar.currentHeight;

const styles = StyleSheet.create({background: {position: 'absolute', top: 0, left: 0, right: 0}});
