import type {ReactNode, Ref} from 'react';
import type {ScrollView} from 'react-native';

import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, YStack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';
import {PageGround} from '@/ui/inputs/FooterButton';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/softInputAvoidance';
import type {StackProps} from '@/ui/layout/Stack';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

/** What the last field must clear: the button, its distance from the edge, and the fade above it. */
const FOOTER_HEIGHT = 112;
/** What a field must clear while the button stands on the keyboard. */
const BUTTON_HEIGHT = 64;

interface FormPageProps extends Pick<ButtonProps, 'disabled' | 'loading' | 'colorVariant'>, Pick<StackProps, 'gap'> {
  ref?: Ref<ScrollView>;
  children: ReactNode;
  /** Where a form has several: each begins at its top. */
  step?: string | number;
  ground?: 'surfacePrimary' | 'surfaceSecondary';
  /** Without it there is no button. */
  submitLabel?: string;
  onSubmit?: () => void;
}

/** A screen of fields, and the button at the bottom that saves them. A focused field stays clear of both keyboard and button. */
export function FormPage({
  ref,
  children,
  step,
  ground = 'surfacePrimary',
  gap = '$16',
  submitLabel,
  onSubmit,
  ...button
}: FormPageProps) {
  const colors = useColors();
  useSoftKeyboardAvoidInputs({extraOffset: BUTTON_HEIGHT});
  return (
    <YStack f={1} bg={`$${ground}`}>
      <KeyboardAvoidingScrollView key={step} ref={ref} keyboardShouldPersistTaps="handled">
        <YStack
          px="$16"
          pt="$16"
          pb={submitLabel ? FOOTER_HEIGHT : '$32'}
          gap={gap}
          // What is entered while the form is being saved would go with it as it closes.
          pointerEvents={button.loading ? 'none' : 'auto'}
        >
          {children}
        </YStack>
      </KeyboardAvoidingScrollView>
      {submitLabel && (
        <PageGround value={colors[ground]}>
          <FooterButton {...button} text={submitLabel} onPress={onSubmit} />
        </PageGround>
      )}
    </YStack>
  );
}
