/*
 * Lets a user request a password reset by email. `send` validates the address, then runs the
 * request through `useSave`, and the outcome decides between a success text above the field and an
 * error below it. Outcomes and errors are kept as translation keys and translated only while
 * rendering.
 */
import {useApolloClient} from '@apollo/client/react';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';

import {ResetPasswordDocument} from '@/api/operations/session/ForgotPassword.generated';
import {isEmailValid} from '@/core/login/isEmailValid';
import {useMobileTranslation} from '@/i18n';
import {ContactSupportButton} from '@/shared/errors';
import {useSave} from '@/shared/form';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, Illustration, Input, Text, YStack} from '@/ui';

import {emailField} from '../components/credentialFields';
import {RESET_SUCCESS, resetPasswordInAllRegions} from '../login/resetPassword';

export function ForgotPasswordScreen() {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const [email, setEmail] = useState('');
  const [isSent, setIsSent] = useState(false);
  // Holds a translation key, not a text. Undefined means that the field shows no error.
  const [errorKey, setErrorKey] = useState<string>();
  const {isSaving: isSending, save} = useSave({module: 'ForgotPasswordScreen'});

  // Runs inside `save`, which supplies `isSending` for the spinner and the disabled button.
  const resetPasswordAllRegions = async () => {
    const outcome = await resetPasswordInAllRegions(client, ResetPasswordDocument, email);
    // Set on both outcomes, so that a failed second attempt also takes back the success text of
    // the first.
    setIsSent(outcome === RESET_SUCCESS);
    // Any outcome other than `RESET_SUCCESS` is itself the key of the error to show.
    if (outcome !== RESET_SUCCESS) setErrorKey(outcome);
  };
  const send = () => {
    // An invalid address is told apart from a missing one by trimming: "   " asks for an email,
    // while "somebody" is reported as invalid. Either way, no request is sent.
    if (!isEmailValid(email)) return setErrorKey(email.trim() ? 'common.email_invalid' : 'common.email_required');
    // Removes the previous error before the request starts, so it isn't shown next to the spinner.
    setErrorKey(undefined);
    void save(resetPasswordAllRegions);
  };

  return (
    <KeyboardAvoidingScrollView
      contentContainerStyle={styles.content}
      extraOffset={160}
      keyboardShouldPersistTaps="handled"
    >
      <YStack flex={1} justifyContent="center" p="$24" gap="$24">
        <YStack alignItems="center" gap="$24">
          <Illustration name="PaperPlaneIllustration" />
          <YStack minHeight={48} justifyContent="center">
            {isSending ? (
              <ActivityIndicator size="small" />
            ) : (
              <Text
                textAlign="center"
                color={isSent ? '$textSuccess' : '$textPrimary'}
                accessibilityLiveRegion="polite"
              >
                {t(isSent ? RESET_SUCCESS : 'forgot_password.reset_password_instruction')}
              </Text>
            )}
          </YStack>
        </YStack>
        <YStack gap="$12">
          <Input
            {...emailField}
            aria-label={t('common.label_email')}
            placeholder={t('common.label_email')}
            value={email}
            errorMessage={errorKey && t(errorKey)}
            flexGrow={0}
            onChangeText={setEmail}
            returnKeyType="done"
            onSubmitEditing={send}
          />
          <Button text={t('forgot_password.reset_password')} disabled={isSending} onPress={send} />
        </YStack>
        <YStack alignItems="center" gap="$4">
          <Text variant="body2">{t('forgot_password.need_help')}</Text>
          <ContactSupportButton />
        </YStack>
      </YStack>
    </KeyboardAvoidingScrollView>
  );
}

/**
 * Lets short content fill the height, which the vertical centering needs, while longer content can
 * still scroll.
 */
const styles = StyleSheet.create({content: {flexGrow: 1}});
