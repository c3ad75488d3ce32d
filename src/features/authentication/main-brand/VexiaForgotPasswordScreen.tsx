/*
 * Takes an email address and requests a password reset for it. A single `status`, which is a
 * translation key, drives the line below the heading: it starts as the instruction and then
 * becomes the key that `resetPasswordInAllRegions` returns. Invalid input stops before that, so
 * its error appears at the field and `status` stays as it was.
 */
import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useState} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {VexiaForgotPasswordScreen_ResetPasswordDocument} from '@/api/operations/session/ForgotPassword.generated';
import {useMobileTranslation} from '@/i18n';
import {ContactSupportButton} from '@/shared/errors';
import {useSave} from '@/shared/form';
import {Form, YStack} from '@/ui';
import {PoweredByVexiaIcon} from '@/ui/illustrations/PoweredByVexiaIcon';
import {LegacyButton, LegacyText, themeColors} from '@/ui/legacy';

import {emailField} from '../components/credentialFields';
import {RESET_SUCCESS, resetPasswordInAllRegions} from '../login/resetPassword';
import {BrandField} from './BrandField';
import {BrandHeading} from './BrandHeading';
import {BrandScreen} from './BrandScreen';
import {emailSchema} from './emailSchema';

const INSTRUCTION = 'forgot_password.reset_password_instruction';
/**
 * A key that isn't listed is drawn in `error.700`, so a new outcome that isn't an error needs an
 * entry here.
 */
const statusColors: Record<string, string> = {[INSTRUCTION]: 'vexiaCvi.textPrimary', [RESET_SUCCESS]: 'success.dark'};

export function VexiaForgotPasswordScreen() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const [status, setStatus] = useState(INSTRUCTION);
  // `t` has no key prefix, as `emailSchema` requires. A new `t` builds a new schema, so its
  // messages follow the language.
  const schema = useMemo(() => z.object({email: emailSchema(t)}), [t]);
  const form = useForm({resolver: zodResolver(schema), defaultValues: {email: ''}});

  const {isSaving: isSending, save} = useSave({module: 'VexiaForgotPasswordScreen'});

  const submit = form.handleSubmit(({email}) =>
    save(async () =>
      setStatus(await resetPasswordInAllRegions(client, VexiaForgotPasswordScreen_ResetPasswordDocument, email)),
    ),
  );
  const send = () => void submit();

  return (
    <BrandScreen testID="VexiaForgotPasswordScreen" onBack={() => navigation.goBack()} footer={<PoweredByVexiaIcon />}>
      <BrandHeading>{t('common.forgot_password')}</BrandHeading>
      <LegacyText variant="body1" color={statusColors[status] ?? 'error.700'} accessibilityLiveRegion="polite">
        {t(status)}
      </LegacyText>
      <Form methods={form}>
        <BrandField {...emailField} name="email" label={t('common.label_email')} isLast onSubmitEditing={send} />
      </Form>
      <LegacyButton size="lg" backgroundColor={themeColors.vexiaCvi.textPrimary} isLoading={isSending} onPress={send}>
        {t('forgot_password.reset_password')}
      </LegacyButton>
      <YStack alignItems="center" gap="$4">
        <LegacyText color="vexiaCvi.textPrimary">{t('forgot_password.do_you_need_further_assistance')}</LegacyText>
        <ContactSupportButton />
      </YStack>
    </BrandScreen>
  );
}
