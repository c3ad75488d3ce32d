import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {IconButton, Stack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {LoginDrawing} from './LoginDrawing';

interface CoachBrandedScreenProps {
  testID: string;
  onBack?: () => void;
  footer: ReactNode;
  children: ReactNode;
}

/** The frame of the signed-out screens outside the main brand, with the coach's drawing. */
export function CoachBrandedScreen({testID, onBack, footer, children}: CoachBrandedScreenProps) {
  const {top, bottom} = useSafeAreaInsets();
  return (
    <KeyboardAvoidingScrollView
      style={styles.screen}
      contentContainerStyle={styles.content}
      showsVerticalScrollIndicator={false}
      extraOffset={24}
    >
      <YStack testID={testID} flex={1} pt={top + 8} pb={bottom + 16} px="$24" gap="$12">
        {onBack && (
          <IconButton
            icon="ChevronLeftIcon"
            alignSelf="flex-start"
            ml={-10}
            onPress={onBack}
            {...getAccessibilityProps('button', 'back')}
          />
        )}
        <Stack alignItems="center">
          <LoginDrawing />
        </Stack>
        {children}
        <Stack flexGrow={1} />
        <YStack alignItems="center" gap="$8">
          {footer}
        </YStack>
      </YStack>
    </KeyboardAvoidingScrollView>
  );
}

const styles = StyleSheet.create({screen: {flex: 1}, content: {flexGrow: 1}});
