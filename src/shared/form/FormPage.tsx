import {type ReactNode, type Ref, useState} from 'react';
import type {ScrollView} from 'react-native';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, YStack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';
import {PageBackgroundContext} from '@/ui/inputs/FooterButton';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/softInputAvoidance';
import type {StackProps} from '@/ui/layout/Stack';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {useStepGuard} from './useStepGuard';

/** What the last field must clear beside the button: its distance from the edge, and the fade above it. */
const AROUND_BUTTON = 64;
/** With a label of one line. Enlarged, it may take two. */
const USUAL_BUTTON_HEIGHT = 48;
/** What a field must clear while the button stands on the keyboard. */
const KEYBOARD_SPACE = 64;

interface FormPageProps extends Pick<ButtonProps, 'disabled' | 'loading' | 'colorVariant'>, Pick<StackProps, 'gap'> {
  ref?: Ref<ScrollView>;
  children: ReactNode;
  /** Where a form has several, counted from 0: each begins at its top, and its button waits until it has come in. */
  step?: number;
  ground?: 'surfacePrimary' | 'surfaceSecondary';
  /** Without it there is no button. */
  submitLabel?: string;
  onSubmit?: () => void;
}

/** A screen of fields, and the button at the bottom that saves them. A focused field stays clear of both keyboard and button. */
export function FormPage({
  ref,
  children,
  step = 0,
  ground = 'surfacePrimary',
  gap = '$16',
  submitLabel,
  onSubmit,
  ...button
}: FormPageProps) {
  const colors = useColors();
  const [buttonHeight, setButtonHeight] = useState(USUAL_BUTTON_HEIGHT);
  const guarded = useStepGuard(step, onSubmit);
  useSoftKeyboardAvoidInputs({extraOffset: KEYBOARD_SPACE});
  return (
    <YStack f={1} bg={`$${ground}`}>
      <KeyboardAvoidingScrollView
        key={step}
        ref={ref}
        // Each step's asks anew, and the last to ask sets it.
        extraOffset={KEYBOARD_SPACE}
        keyboardShouldPersistTaps="handled"
      >
        <YStack
          px="$16"
          pt="$16"
          pb={submitLabel ? AROUND_BUTTON + buttonHeight : '$32'}
          gap={gap}
          // What is entered while the form is being saved would go with it as it closes.
          pointerEvents={button.loading ? 'none' : 'auto'}
        >
          {children}
        </YStack>
      </KeyboardAvoidingScrollView>
      {submitLabel && (
        <PageBackgroundContext value={colors[ground]}>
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
