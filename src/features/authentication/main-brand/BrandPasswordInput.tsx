/*
 * Draws a password input whose value, ref and handlers come from the caller; its own state is only
 * whether the text is shown.
 */
import {type ComponentProps, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {LegacyIconButton} from '@/ui/legacy';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {passwordField} from '../components/credentialFields';
import {BrandInput} from './BrandInput';

/**
 * Callers can pass only the wiring of a form field. Label, masking and return key are fixed here,
 * as they are set after `props`.
 */
type BrandPasswordInputProps = Pick<
  ComponentProps<typeof BrandInput>,
  'ref' | 'value' | 'isInvalid' | 'onChangeText' | 'onBlur' | 'onSubmitEditing'
>;

/** Shows what was typed at a press on the eye. */
export function BrandPasswordInput(props: BrandPasswordInputProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Local to this input, so the text is masked again after a remount.
  const [isShown, setIsShown] = useState(false);
  return (
    <BrandInput
      {...props}
      {...passwordField}
      testID="passwordInput"
      aria-label={t('label_password')}
      placeholder={t('label_password')}
      secureTextEntry={!isShown}
      returnKeyType="done"
      endElement={
        <LegacyIconButton
          icon={isShown ? 'eye-off' : 'eye'}
          {...getAccessibilityProps('button', isShown ? 'hide password' : 'show password')}
          onPress={() => setIsShown(!isShown)}
        />
      }
    />
  );
}
