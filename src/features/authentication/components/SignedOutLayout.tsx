import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Stack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

/** Keeps a field's error message above the keyboard. */
const ERROR_SPACE = 64;

export interface SignedOutLayoutProps extends Pick<StackProps, 'gap' | 'backgroundColor'> {
  testID: string;
  /** Space between the status bar and the content. */
  topPadding: number;
  /** At the bottom of the screen, or below longer content. */
  footer?: ReactNode;
  children: ReactNode;
}

/** Shared layout of the logged-out screens. */
export function SignedOutLayout({testID, topPadding, gap, backgroundColor, footer, children}: SignedOutLayoutProps) {
  const {top, bottom} = useSafeAreaInsets();
  return (
    <Stack flex={1} backgroundColor={backgroundColor}>
      <KeyboardAvoidingScrollView
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        extraOffset={ERROR_SPACE}
      >
        <YStack testID={testID} flex={1} pt={top + topPadding} pb={bottom + 16} px="$24" gap={gap}>
          {children}
          <Stack flexGrow={1} />
          <YStack alignItems="center" gap="$8">
            {footer}
          </YStack>
        </YStack>
      </KeyboardAvoidingScrollView>
    </Stack>
  );
}

const styles = StyleSheet.create({content: {flexGrow: 1}});
