/*
 * Signs up a new client for the free product in the route's params. `useSignUpForm` holds the
 * fields and their rules, `useSignUpFormMutation` sends them, and `submit` connects the two. After
 * a success, the form is reset to the values just sent; that marks it as sent and blocks another
 * sign-up until a field changes.
 */
import {useMutation} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {FreeProductSignUpMutationDocument} from '@/api/operations/session/SignUp.generated';
import {getBuildRegion} from '@/core/region';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form} from '@/ui';

import {emailField} from '../components/credentialFields';
import {SignUpTermsAndConditions} from '../components/legalCaptions';

export function SignUpScreen() {
  const {productId} = useParams('SignUpScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {formMethods} = useSignUpForm();
  const {signUpFreeClient} = useSignUpFormMutation();
  const {isSaving: isJoining, save} = useSave({module: 'SignUpScreen', failureTitle: t('common.unknown_error')});
  const {formState, handleSubmit, reset, setFocus} = formMethods;
  // React Hook Form updates only the properties that are read on every render.
  const {isValid, isDirty} = formState;
  // After submitting, the form keeps its values.
  const isSent = isValid && !isDirty;

  const submit = handleSubmit(client => {
    const onSaved = () => {
      // Makes the sent values the new defaults: `isDirty` turns false while the form stays valid,
      // so `isSent` becomes true. Without it, coming back to this screen would leave the button
      // enabled for the same data.
      reset(client);
      navigation.navigate('SignUpSuccessScreen', {email: client.email});
    };
    return save(() => signUpFreeClient({productId, ...client}), {onSaved});
  });
  /** The keyboard's "done" key submits even invalid forms, to show the errors. The button is disabled then. */
  const join = () => {
    // The button's `disabled` doesn't cover the keyboard, so a form that was sent is stopped here
    // as well.
    if (!isSent) void submit();
  };

  return (
    <FormPage submitLabel={t('sign_up.join')} disabled={!isValid || isSent} loading={isJoining} onSubmit={join}>
      <Form methods={formMethods}>
        <Form.Input
          name="firstName"
          label={t('sign_up.first_name')}
          placeholder={t('sign_up.first_name')}
          autoComplete="given-name"
          isDisabled={isJoining}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => setFocus('lastName')}
        />
        <Form.Input
          name="lastName"
          label={t('sign_up.last_name')}
          placeholder={t('sign_up.last_name')}
          autoComplete="family-name"
          isDisabled={isJoining}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => setFocus('email')}
        />
        <Form.Input
          {...emailField}
          name="email"
          label={t('common.label_email')}
          placeholder={t('common.label_email')}
          isDisabled={isJoining}
          returnKeyType="done"
          onSubmitEditing={join}
        />
      </Form>
      <SignUpTermsAndConditions />
    </FormPage>
  );
}

/**
 * The empty defaults are invalid, so the button starts out disabled.
 */
function useSignUpForm() {
  const {t} = useMobileTranslation();
  const schema = useMemo(() => {
    // For the email, this runs before the format check, and a failure ends the pipe: an empty
    // field gives `error.required`, "ada" gives `common.email_invalid`.
    const required = z.string().min(1, t('error.required'));
    return z.object({
      firstName: required,
      lastName: required,
      email: required.pipe(z.email(t('common.email_invalid'))),
    });
  }, [t]);
  const formMethods = useForm({
    resolver: zodResolver(schema),
    defaultValues: {firstName: '', lastName: '', email: ''},
    // Show errors when leaving a field, because the button stays disabled while the form is invalid.
    mode: 'onTouched',
  });
  return {formMethods};
}

/**
 * The product comes from the route, the rest from the form. The time zone is added on sending.
 */
interface NewClient {
  productId: string;
  firstName: string;
  lastName: string;
  email: string;
}

/** `signUpFreeClient` rejects on errors. */
function useSignUpFormMutation() {
  // There is no account yet whose region could be used, so the request names the region of the
  // build.
  const [signUp, {loading, error}] = useMutation(FreeProductSignUpMutationDocument, {
    context: {region: getBuildRegion()},
  });
  const signUpFreeClient = async ({productId, firstName, lastName, email}: NewClient) => {
    // The device's zone as an IANA name, such as "Europe/Copenhagen", read anew for each sign-up.
    const {timeZone} = Intl.DateTimeFormat().resolvedOptions();
    // The result is dropped, so callers learn only whether it succeeded.
    await signUp({variables: {input: {productId, firstName, lastName, email, timeZone}}});
  };
  return {signUpFreeClient, loading, error};
}
