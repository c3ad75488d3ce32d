import {useState} from 'react';

import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyIconButton} from '@/ui/legacy';

import {passwordField} from '../components/credentialFields';
import {BrandField, type BrandFieldProps} from './BrandField';

/** Shows what was typed at a press on the eye. */
export function BrandPasswordField(props: BrandFieldProps) {
  const [isShown, setIsShown] = useState(false);
  return (
    <BrandField
      {...passwordField}
      testID="passwordInput"
      secureTextEntry={!isShown}
      endElement={
        <LegacyIconButton
          icon={isShown ? 'eye-off' : 'eye'}
          {...getAccessibilityProps('button', isShown ? 'hide password' : 'show password')}
          onPress={() => setIsShown(!isShown)}
        />
      }
      {...props}
    />
  );
}
