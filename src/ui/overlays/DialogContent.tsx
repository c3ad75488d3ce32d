/*
 * Lays out a dialog's card, centred on a dimmed background, with scrolling text above a fixed
 * group of buttons. It holds no state and closes nothing: presses go to the callbacks, and the
 * caller decides what follows. `Dialog` wraps it in an overlay and takes the same options.
 */
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {Button, type ButtonProps} from '../buttons/Button';
import {ScrollView} from '../layout/ScrollView';
import {Stack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {DialogButtons, DialogCard, useDialogBackground} from './DialogCard';

export interface DialogOptions {
  title?: string;
  description?: string;
  /**
   * Only the submit button's colour depends on it.
   */
  variant?: 'default' | 'destructive';
  submitLabel?: string;
  onSubmit?: () => void;
  /** Without it, the cancel button is hidden. */
  cancelLabel?: string;
  /**
   * In `Dialog`, the back button calls it too, if there is a `cancelLabel` and no `onBack`.
   */
  onCancel?: () => void;
  /** Called by the back button instead of `onCancel`, for dialogs where cancelling discards something. */
  onBack?: () => void;
  cancelButtonVariant?: ButtonProps['colorVariant'];
  submitButtonLoading?: boolean;
  /** Displayed above the title, at full width. */
  header?: ReactNode;
}

/** The dialog without its overlay, for callers that position it themselves. */
export function DialogContent({
  title,
  description,
  variant = 'default',
  submitLabel,
  onSubmit,
  cancelLabel,
  onCancel,
  cancelButtonVariant = 'secondary',
  submitButtonLoading = false,
  header,
}: DialogOptions) {
  // The background comes from a hook called inside this JSX, so no early return may be placed
  // above it. The card can shrink and the scroll view doesn't grow, so a short text gives a small
  // card, and a long one scrolls while the buttons stay in view.
  return (
    <Stack style={StyleSheet.absoluteFill} justifyContent="center" py="$32" backgroundColor={useDialogBackground()}>
      <DialogCard>
        <ScrollView flexGrow={0} bounces={false}>
          {header}
          <YStack gap="$12" m="$24" mb={0}>
            {Boolean(title) && (
              <Text variant="title2" accessibilityRole="header">
                {title}
              </Text>
            )}
            {Boolean(description) && <Text variant="body2">{description}</Text>}
          </YStack>
        </ScrollView>
        <DialogButtons>
          {Boolean(cancelLabel) && (
            <Button text={cancelLabel} colorVariant={cancelButtonVariant} onPress={() => onCancel?.()} />
          )}
          <Button
            text={submitLabel}
            colorVariant={variant === 'destructive' ? 'negative' : 'primary'}
            loading={submitButtonLoading}
            onPress={() => onSubmit?.()}
          />
        </DialogButtons>
      </DialogCard>
    </Stack>
  );
}
