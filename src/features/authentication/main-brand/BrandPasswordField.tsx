/*
 * Adds an eye button to `BrandField` that masks or reveals the typed password, masked at first.
 * `props` come last, so a caller can replace each preset here, even `secureTextEntry` or the
 * button itself.
 */
import {useState} from 'react';

import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyIconButton} from '@/ui/legacy';

import {passwordField} from '../components/credentialFields';
import {BrandField, type BrandFieldProps} from './BrandField';

export function BrandPasswordField(props: BrandFieldProps) {
  const [isVisible, setIsVisible] = useState(false);
  return (
    <BrandField
      {...passwordField}
      testID="passwordInput"
      secureTextEntry={!isVisible}
      endElement={
        <LegacyIconButton
          icon={isVisible ? 'eye-off' : 'eye'}
          {...getAccessibilityProps('button', isVisible ? 'hide password' : 'show password')}
          onPress={() => setIsVisible(!isVisible)}
        />
      }
      {...props}
    />
  );
}
