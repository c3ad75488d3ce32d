import {type ReactNode, type Ref, useState} from 'react';
import type {ScrollView} from 'react-native';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FieldLock, FooterButton, YStack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';
import {PageBackgroundContext} from '@/ui/inputs/FooterButton';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/useSoftKeyboardAvoidInputs';
import type {StackProps} from '@/ui/layout/Stack';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {useStepGuard} from './useStepGuard';

/** The space below the button and the gradient above it. */
const BUTTON_MARGINS = 64;
/** Until it is measured: an enlarged label can take two lines. */
const DEFAULT_BUTTON_HEIGHT = 48;
/** Space for the button between the focused field and the keyboard. */
const KEYBOARD_SPACE = 64;

interface FormPageProps extends Pick<ButtonProps, 'disabled' | 'loading' | 'colorVariant'>, Pick<StackProps, 'gap'> {
  ref?: Ref<ScrollView>;
  children: ReactNode;
  /** Index of the current step. Each step starts scrolled to the top. */
  step?: number;
  background?: 'surfacePrimary' | 'surfaceSecondary';
  /** Without it there is no button. */
  submitLabel?: string;
  onSubmit?: () => void;
}

/** A scrollable form with a submit button at the bottom. Keeps the focused field above the keyboard and the button. */
export function FormPage({
  ref,
  children,
  step = 0,
  background = 'surfacePrimary',
  gap = '$16',
  submitLabel,
  onSubmit,
  ...button
}: FormPageProps) {
  const colors = useColors();
  const [buttonHeight, setButtonHeight] = useState(DEFAULT_BUTTON_HEIGHT);
  const guarded = useStepGuard(step, onSubmit);
  useSoftKeyboardAvoidInputs({extraOffset: KEYBOARD_SPACE});
  return (
    <YStack f={1} bg={`$${background}`}>
      <KeyboardAvoidingScrollView
        key={step}
        ref={ref}
        // Set it again here: each step mounts a new scroll view, which would reset the offset.
        extraOffset={KEYBOARD_SPACE}
        keyboardShouldPersistTaps="handled"
      >
        <FieldLock
          isLocked={button.loading ?? false}
          px="$16"
          pt="$16"
          pb={submitLabel ? BUTTON_MARGINS + buttonHeight : '$32'}
          gap={gap}
        >
          {children}
        </FieldLock>
      </KeyboardAvoidingScrollView>
      {submitLabel && (
        <PageBackgroundContext value={colors[background]}>
          <FooterButton
            {...button}
            {...guarded}
            text={submitLabel}
            onLayout={({nativeEvent}) => setButtonHeight(nativeEvent.layout.height)}
          />
        </PageBackgroundContext>
      )}
    </YStack>
  );
}
