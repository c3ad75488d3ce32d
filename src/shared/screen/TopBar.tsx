import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import type {ComponentType, ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IconButton, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {rem} from './rem';
import {StatusBar} from './StatusBar';

export interface TopBarProps {
  goBack?: () => void;
  title?: ReactNode;
  RightComponent?: ComponentType;
  /** Darkens the image behind the bar, so that the buttons stand out. */
  withHeaderImage?: boolean;
}

const imageGradient = [transparentize('black', 0.4), transparentize('black', 0.6), 'transparent'] as const;
const noGradient = ['transparent', 'transparent'] as const;

/** Stays at the top of the screen while the content scrolls under it. */
export function TopBar({goBack, title, RightComponent, withHeaderImage = false}: TopBarProps) {
  const {top} = useSafeAreaInsets();
  // As wide as a button, to keep the title centred.
  const spacer = <Stack w={rem(30)} />;
  return (
    <LinearGradient colors={withHeaderImage ? imageGradient : noGradient} style={styles.bar} pointerEvents="box-none">
      <StatusBar style={withHeaderImage ? 'light' : 'on-primary'} />
      <XStack mt={top} minHeight={48} ai="center" jc="space-between" pointerEvents="box-none">
        {goBack ? (
          <IconButton
            variant="contained"
            icon="ChevronLeftIcon"
            ml={8}
            hitSlop={20}
            onPress={() => goBack()}
            {...getAccessibilityProps('button', 'back')}
          />
        ) : (
          spacer
        )}
        {title}
        {RightComponent ? <RightComponent /> : spacer}
      </XStack>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({bar: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1}});
