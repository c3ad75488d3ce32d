/*
 * Puts the caller's fields in a scroll view that makes room for the keyboard, with the save button
 * below it. It holds no state: the caller owns the values and decides when the button is disabled
 * or loading.
 */
import type {ReactNode} from 'react';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, YStack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';

interface EditingScreenProps extends Pick<ButtonProps, 'disabled' | 'loading'> {
  children: ReactNode;
  saveLabel: string;
  onSave: () => void;
}

/** A few fields, and the button at the bottom that saves them. */
export function EditingScreen({children, saveLabel, onSave, ...button}: EditingScreenProps) {
  // The "handled" setting lets a control among the fields react to the first tap while the
  // keyboard is open, instead of that tap only closing the keyboard.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled">
        <YStack px="$16" pt="$16" pb={112} gap="$16">
          {children}
        </YStack>
      </KeyboardAvoidingScrollView>
      <FooterButton {...button} text={saveLabel} onPress={onSave} />
    </YStack>
  );
}
