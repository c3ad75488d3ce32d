/*
 * Asks the server to send a confirmation mail to a new address; the address itself isn't changed
 * here. Typed text is trimmed into state, which decides whether sending is possible and is what
 * the mutation sends. An error in the response appears at the field, while success runs onSave and
 * then shows a toast.
 */
import {useMutation} from '@apollo/client/react';
import {useState} from 'react';

import {SendChangeEmailMailMutationDocument} from '@/api/operations/account/PersonalDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {isEmailValid} from '@/core/login/isEmailValid';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Input, Text, Toast} from '@/ui';

export function UpdateEmailScreen() {
  const {accountId, defaultEmail = '', onSave} = useParams('UpdateEmailScreen');
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  const {trackEvent} = useAnalyticsTracker();
  const [sendChangeEmailMail] = useMutation(SendChangeEmailMailMutationDocument);
  const {isSaving, save} = useSaveAndClose({module: 'UpdateEmailScreen'});
  const [email, setEmail] = useState(defaultEmail);
  const [serverError, setServerError] = useState<string | null>(null);
  const canSend = email !== defaultEmail.trim() && isEmailValid(email);

  const change = (text: string) => {
    setEmail(text.trim());
    // The error belongs to the address that was sent, so it goes away as soon as the text is
    // edited.
    setServerError(null);
  };

  const send = () =>
    save(async () => {
      trackEvent({
        feature: 'Settings',
        action: 'SendUpdateMailEmail',
        pageOrScreen: 'UpdateEmailScreen',
        source: 'SendButton',
      });
      const {data} = await sendChangeEmailMail({variables: {accountId, email}});
      // A rejected address arrives in a mutation that resolved normally, so it has to be looked
      // for here. The first error is the one displayed.
      const [userError] = data?.emailChangeByClient?.userErrors ?? [];
      if (userError) {
        setServerError(userError.message ?? null);
        // Throwing makes the save fail, which skips onSave and the success toast below.
        throw new Error('The server rejected the new email address');
      }
      // Call it only on success: it shows "awaiting confirmation".
      await onSave?.();
      Toast.show({status: 'success', title: t('update_email.success_toast')});
    });

  return (
    <FormPage
      submitLabel={t('update_email.send_button')}
      disabled={!canSend}
      loading={isSaving}
      onSubmit={() => void send()}
    >
      <Text color="$textSecondary">{t('update_email.explainer')}</Text>
      <Input
        aria-label={t('personalDetails.email')}
        value={email}
        onChangeText={change}
        errorMessage={serverError ?? undefined}
        keyboardType="email-address"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
      />
    </FormPage>
  );
}
