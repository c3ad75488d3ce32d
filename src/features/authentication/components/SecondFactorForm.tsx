/*
 * Asks for the second factor and sends it with the login that is already pending. A complete code
 * and the resend button both go through `send`, which calls `submit` with or without a code, then
 * empties the input and focuses it again. While a request is running, the input and the button are
 * disabled.
 */
import {type ComponentRef, type ComponentType, useRef, useState} from 'react';
import {ActivityIndicator} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Stack, Text, YStack} from '@/ui';

import {useSecondFactor} from '../login/useSecondFactor';
import {CODE_LENGTH, OTPInput} from './OTPInput';

interface SecondFactorFormProps {
  /** Requests a new code by email. */
  ResendButton: ComponentType<{text: string; disabled: boolean; onPress: () => void}>;
}

/** Submits the code as soon as it's complete. */
export function SecondFactorForm({ResendButton}: SecondFactorFormProps) {
  const {authenticationMethod} = useParams('TwoFactorAuthenticationScreen');
  const isViaEmail = authenticationMethod === 'email';
  const {t} = useMobileTranslation({keyPrefix: 'twoFactorAuthentication'});
  const {submit, isSubmitting, errorMessage, clearError} = useSecondFactor();
  const [code, setCode] = useState('');
  const input = useRef<ComponentRef<typeof OTPInput>>(null);
  const prompt = t(isViaEmail ? 'enter_2fa_code_via_email_prompt' : 'enter_2fa_code_via_app_prompt');

  // Without an argument, this requests a new email, even if some digits are already typed. Focus
  // comes after the `await`, because the input is disabled during the request.
  const send = async (complete?: string) => {
    await submit(complete);
    setCode('');
    input.current?.focus();
  };
  // Only typing clears the error. `send` empties the code with `setCode` directly, so the message
  // of a failed attempt stays visible.
  const change = (text: string) => {
    setCode(text);
    clearError();
    // Pass `text`, not `code`: the state still holds the previous value here, such as five digits
    // when the sixth is typed.
    if (text.length === CODE_LENGTH) void send(text);
  };

  return (
    <YStack gap="$16">
      <Text variant="body1">{prompt}</Text>
      <OTPInput
        ref={input}
        label={prompt}
        value={code}
        onChange={change}
        disabled={isSubmitting}
        isInvalid={Boolean(errorMessage)}
      />
      {/* Reserve the height, so that the layout doesn't shift. */}
      <Stack minHeight={20}>
        {isSubmitting && <ActivityIndicator size="small" />}
        {Boolean(errorMessage) && (
          <Text variant="body2" color="$textError" accessibilityLiveRegion="polite">
            {errorMessage}
          </Text>
        )}
      </Stack>
      {isViaEmail && <ResendButton text={t('resend_email')} disabled={isSubmitting} onPress={() => void send()} />}
    </YStack>
  );
}
