import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Stack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

/** What is wrong with a field stands below it, and has to stay above the keyboard, too. */
const ERROR_SPACE = 64;

export interface SignedOutFrameProps extends Pick<StackProps, 'gap' | 'backgroundColor'> {
  testID: string;
  /** Above the content, below the phone's own bar */
  topPadding: number;
  /** Stands at the bottom of the screen, or below what doesn't fit on it. */
  footer?: ReactNode;
  children: ReactNode;
}

/** What the signed-out screens of all brands have in common. */
export function SignedOutFrame({testID, topPadding, gap, backgroundColor, footer, children}: SignedOutFrameProps) {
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
