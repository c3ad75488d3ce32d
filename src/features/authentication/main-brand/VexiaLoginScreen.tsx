/*
 * Logs in with email and password, and shows failures within the form. A submit passes validation,
 * then `save`, then `loginWithEmailAndPassword`; a failure returns through `onError`, which either
 * moves on to the second factor or sets an error on the email field. The `type` of that error
 * decides whether `EmailError` offers a password reset. Presses on the footer's logo go to `tap`,
 * and once `isUnlocked` is true, the development settings replace the footer.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo} from 'react';
import {type FieldError, useForm} from 'react-hook-form';
import {z} from 'zod';

import {AppEnv} from '@/core/env';
import {UnauthorizedError} from '@/core/login/loginErrors';
import {Trans, useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Form, Stack, YStack} from '@/ui';
import {PoweredByVexiaIcon} from '@/ui/illustrations/PoweredByVexiaIcon';
import {LegacyButton, LegacyText, themeColors} from '@/ui/legacy';

import {emailField} from '../components/credentialFields';
import {PrivacyCaption, TermsCaption} from '../components/legalCaptions';
import {SocialLoginButtons} from '../components/SocialLoginButtons';
import {useExternalLoginError} from '../components/useExternalLoginError';
import {developmentAccounts} from '../development/developmentAccounts';
import {LoginScreenDevSettings} from '../development/LoginScreenDevSettings';
import {QuickLogin} from '../development/QuickLogin';
import {useEndpointPanelLock} from '../development/useEndpointPanelLock';
import type {Credentials} from '../login/loginInBothRegions';
import {useLoginWithEmailAndPassword} from '../login/useLoginWithEmailAndPassword';
import {useSecondFactorStep} from '../login/useSecondFactorStep';
import {BrandField} from './BrandField';
import {BrandHeading} from './BrandHeading';
import {BrandPasswordField} from './BrandPasswordField';
import {BrandScreen} from './BrandScreen';
import {BrandTextButton} from './BrandTextButton';
import {emailSchema} from './emailSchema';

/**
 * Inclusive: 50 characters pass, 51 don't. The message takes its number from here too.
 */
const MAX_PASSWORD_LENGTH = 50;
/** Wrong email or password. */
const INVALID_CREDENTIALS = 'UnauthorizedError';

/**
 * `t` has no key prefix here, because `emailSchema` looks up full keys such as
 * `common.email_required`.
 */
function useLoginForm() {
  const {t} = useMobileTranslation();
  const schema = useMemo(
    () =>
      z.object({
        email: emailSchema(t),
        // No account has a longer password.
        password: z
          .string()
          .min(1, t('common.password_required'))
          .max(MAX_PASSWORD_LENGTH, t('common.password_too_long', {length: MAX_PASSWORD_LENGTH})),
      }),
    [t],
  );
  return useForm({resolver: zodResolver(schema), defaultValues: {email: '', password: ''}});
}

export function VexiaLoginScreen() {
  // With the prefix, `welcome` means `common.welcome`. `EmailError` and `useLoginForm` use full
  // keys instead.
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const form = useLoginForm();
  // Reading `errors` during render subscribes the screen to them; React Hook Form tracks which
  // parts of `formState` are read.
  const {errors} = form.formState;
  const {isSaving: isLoggingIn, save} = useSave({module: 'VexiaLoginScreen'});
  const goToSecondFactor = useSecondFactorStep();
  const {isUnlocked, tap} = useEndpointPanelLock();
  // Brings in the `errorMessage` that a login outside the screen leaves in the route's params.
  useExternalLoginError();

  const {loginWithEmailAndPassword} = useLoginWithEmailAndPassword({
    onError: (error, message, credentials) => {
      // Has to come before `setError`: a required second factor is the next step of the login, not
      // a failure to show. A true result means that the error has been dealt with.
      if (goToSecondFactor(error, credentials)) return;
      // The email field also carries errors that aren't about the address, such as a lost
      // connection. An error set this way goes away once the field passes validation again, so it
      // doesn't block another try.
      form.setError('email', {message, type: error instanceof UnauthorizedError ? INVALID_CREDENTIALS : 'login'});
    },
  });
  // Returns the promise of `save`, so that `handleSubmit` waits for the login to end.
  const submit = form.handleSubmit(credentials => save(() => loginWithEmailAndPassword(credentials)));
  const logIn = () => void submit();

  // Takes the same path as typed credentials, with the same validation and error messages.
  const logInAs = ({email, password}: Credentials) => {
    // Must come before `logIn`, which reads the form's values when called. It also clears errors
    // of an earlier try.
    form.reset({email, password});
    logIn();
  };

  return (
    <BrandScreen testID="LoginScreen" footer={isUnlocked ? <LoginScreenDevSettings /> : <Footer onPressLogo={tap} />}>
      {AppEnv.isDevelopment && developmentAccounts && <QuickLogin accounts={developmentAccounts} logInAs={logInAs} />}
      <BrandHeading>{t('welcome')}</BrandHeading>
      {/* Password managers need a form element. */}
      <YStack role="form" gap="$16">
        <Form methods={form}>
          <BrandField
            {...emailField}
            name="email"
            label={t('label_email')}
            error={errors.email && <EmailError error={errors.email} />}
            id="email"
            testID="EmailInput"
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => form.setFocus('password')}
          />
          <BrandPasswordField
            name="password"
            label={t('label_password')}
            error={errors.password && `${errors.password.message}.`}
            isLast
            onSubmitEditing={logIn}
          />
        </Form>
      </YStack>
      <YStack gap="$16">
        <LegacyButton
          testID="loginButton"
          size="lg"
          backgroundColor={themeColors.vexiaCvi.textPrimary}
          isLoading={isLoggingIn}
          onPress={logIn}
        >
          {t('login_btn_text')}
        </LegacyButton>
        <TermsCaption />
      </YStack>
      <BrandTextButton
        text={t('i_forgot_my_password')}
        disabled={isLoggingIn}
        onPress={() => navigation.navigate('ForgotPasswordScreen')}
      />
      <SocialLoginButtons backgroundColor="$white" />
    </BrandScreen>
  );
}

/**
 * Adds the full stop and space that the message lacks, so that a second sentence can follow: "Your
 * email and password do not match. Try again or reset your password." Other types of error end
 * after the first.
 */
function EmailError({error: {message, type}}: {error: FieldError}) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const resetPassword = () => navigation.navigate('ForgotPasswordScreen');
  return (
    <>
      {`${message}. `}
      {type === INVALID_CREDENTIALS && (
        <Trans
          t={t}
          i18nKey="common.try_or_reset_password"
          components={{
            Button: <LegacyText accessibilityRole="link" onPress={resetPassword} />,
            Text: <LegacyText color="error.700" textDecorationLine="underline" />,
          }}
        />
      )}
    </>
  );
}

/**
 * Screen readers get the logo as an image named "Vexia", without a hint that it can be pressed.
 */
function Footer({onPressLogo}: {onPressLogo?: () => void}) {
  return (
    <>
      <Stack onPress={onPressLogo} accessibilityRole="image" aria-label="Vexia">
        <PoweredByVexiaIcon />
      </Stack>
      <PrivacyCaption />
    </>
  );
}
