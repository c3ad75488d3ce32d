/*
 * Shows the email and password login of coach-branded apps, along with sign-up, password reset and
 * social login. A valid form goes through `save` to the login hook; a rejected login leads either
 * to the second factor step or to a toast. Validation errors use the same toast, while the fields
 * themselves are only marked as wrong. Errors of logins that happened elsewhere are handled by
 * `useExternalLoginError`.
 */
import {skipToken, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useForm} from 'react-hook-form';

import {LoginScreen_CoachFreeProductDocument} from '@/api/operations/session/SignUp.generated';
import {AppEnv} from '@/core/env';
import {isEmailValid} from '@/core/login/isEmailValid';
import {getBuildRegion} from '@/core/region';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Button, Form, YStack} from '@/ui';

import {emailField, passwordField} from '../components/credentialFields';
import {PrivacyCaption, TermsCaption} from '../components/legalCaptions';
import {loginErrorToast} from '../components/loginErrorToast';
import {SocialLoginButtons} from '../components/SocialLoginButtons';
import {useExternalLoginError} from '../components/useExternalLoginError';
import {LoginScreenDevSettings} from '../development/LoginScreenDevSettings';
import {useEndpointPanelLock} from '../development/useEndpointPanelLock';
import {useLoginWithEmailAndPassword} from '../login/useLoginWithEmailAndPassword';
import {useSecondFactorStep} from '../login/useSecondFactorStep';
import {CoachBrandedScreen} from './CoachBrandedScreen';
import {PoweredByRow} from './PoweredByRow';

/** Validation errors appear in a toast, not below the fields. */
const withoutErrorMessage = {errorMessage: undefined, flexGrow: 0} as const;

export function LoginScreen() {
  // Two translators are needed because each is bound to one key prefix: this one to `common`, the
  // next to `sign_up`.
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {t: tSignUp} = useMobileTranslation({keyPrefix: 'sign_up'});
  const navigation = useNavigation();
  const freeProduct = useCoachFreeProduct();
  const goToSecondFactor = useSecondFactorStep();
  // `tap` is passed to the "powered by" row in the footer. Once `isUnlocked` is true, the
  // development settings take that row's place.
  const {isUnlocked, tap} = useEndpointPanelLock();
  useExternalLoginError();

  const form = useForm({defaultValues: {email: '', password: ''}});
  // Before the first submit, typing doesn't validate the email. Afterwards each change does, so
  // the mark on the field disappears as soon as the address is valid.
  const {errors, isSubmitted} = form.formState;
  const {isSaving: isLoggingIn, save} = useSave({module: 'LoginScreen'});
  const {loginWithEmailAndPassword} = useLoginWithEmailAndPassword({
    onError: (error, message, credentials) => {
      // A truthy result means that the error was a request for a second factor and has been dealt
      // with. Showing the toast as well would present a normal step as a failure.
      if (!goToSecondFactor(error, credentials)) loginErrorToast.show(message);
    },
  });
  // The first callback runs only if all rules pass. The second shows a single message, with the
  // email's first: if both fields are empty, the toast asks for the email, and the password's turn
  // comes once the email is valid.
  const submit = form.handleSubmit(
    credentials => save(() => loginWithEmailAndPassword(credentials)),
    ({email, password}) => loginErrorToast.show(email?.message ?? password?.message ?? 'Unknown validation error'),
  );
  // Shared by the button and the keyboard's submit key, so both take the same path through
  // validation.
  const logIn = () => void submit();

  return (
    <CoachBrandedScreen
      testID="LoginScreen"
      footer={
        <>
          {isUnlocked ? <LoginScreenDevSettings /> : <PoweredByRow onPress={tap} />}
          <PrivacyCaption />
        </>
      }
    >
      {/* Password managers need a form element. */}
      <YStack role="form" gap="$12">
        <Form methods={form}>
          <Form.Input
            {...emailField}
            {...withoutErrorMessage}
            name="email"
            rules={{required: t('email_required'), validate: email => isEmailValid(email) || t('email_invalid')}}
            id="email"
            testID="EmailInput"
            aria-label={t('label_email')}
            placeholder={t('label_email')}
            isErroring={Boolean(errors.email)}
            // Keyboards add a space after a suggestion.
            onChangeText={text => form.setValue('email', text.trim(), {shouldValidate: isSubmitted})}
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => form.setFocus('password')}
          />
          <Form.Input
            {...passwordField}
            {...withoutErrorMessage}
            name="password"
            rules={{required: t('password_required')}}
            testID="passwordInput"
            aria-label={t('label_password')}
            placeholder={t('label_password')}
            isErroring={Boolean(errors.password)}
            secureTextEntry
            returnKeyType="done"
            onSubmitEditing={logIn}
          />
        </Form>
      </YStack>
      <Button
        testID="loginButton"
        backgroundColor="$coachPrimary"
        loading={isLoggingIn}
        onPress={logIn}
        text={<Button.Text color="$coachTextOnPrimary">{t('login_btn_text')}</Button.Text>}
      />
      {freeProduct && (
        <Button
          testID="signUpButton"
          colorVariant="secondary"
          text={tSignUp('title')}
          onPress={() => navigation.navigate('SignUpScreen', {productId: freeProduct.id})}
        />
      )}
      <TermsCaption />
      <Button
        colorVariant="ghost"
        size="sm"
        alignSelf="center"
        text={t('forgot_password')}
        onPress={() => navigation.navigate('ForgotPasswordScreen')}
      />
      <SocialLoginButtons />
    </CoachBrandedScreen>
  );
}

/** The free product that new users can sign up for, if the coach's app offers one. */
function useCoachFreeProduct() {
  // Both values are needed: the flag marks a coach's own app, and the id is the query's variable.
  const {coachId, isCoachBrandedApp} = AppEnv;
  // `skipToken` keeps the query from being sent at all in other apps. The region in the context is
  // the build's, because nobody is logged in yet whose account could determine it.
  const {data} = useQuery(
    LoginScreen_CoachFreeProductDocument,
    isCoachBrandedApp && coachId ? {variables: {id: coachId}, context: {region: getBuildRegion()}} : skipToken,
  );
  // Undefined while loading, after a failed or skipped query, and for a coach without a free
  // product. The sign-up button is hidden in all these cases.
  return data?.coach?.coachFreeProduct ?? undefined;
}
