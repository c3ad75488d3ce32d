import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {KeyboardAvoidingScrollView, StatusBar} from '@/shared/screen';
import {Stack, YStack} from '@/ui';
import {LegacyIconButton, themeColors} from '@/ui/legacy';

interface BrandScreenProps {
  testID: string;
  onBack?: () => void;
  /** Stands at the bottom of the screen, or below what doesn't fit on it. */
  footer?: ReactNode;
  children: ReactNode;
}

/** The frame of the main brand's signed-out screens. */
export function BrandScreen({testID, onBack, footer, children}: BrandScreenProps) {
  const {top, bottom} = useSafeAreaInsets();
  return (
    <>
      <StatusBar style="dark" />
      <KeyboardAvoidingScrollView
        style={styles.screen}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        extraOffset={24}
      >
        <YStack testID={testID} flex={1} pt={top + (onBack ? 8 : 40)} pb={bottom + 16} px="$24" gap="$24">
          {onBack && <LegacyIconButton icon="arrow-left" aria-label="back" onPress={onBack} alignSelf="flex-start" ml={-10} />}
          {children}
          <Stack flexGrow={1} />
          <YStack alignItems="center" gap="$8">
            {footer}
          </YStack>
        </YStack>
      </KeyboardAvoidingScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: themeColors.vexiaCvi.background},
  content: {flexGrow: 1},
});
