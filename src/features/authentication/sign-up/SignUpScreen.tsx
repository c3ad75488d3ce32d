import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {FormPage, useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form} from '@/ui';

import {emailField} from '../components/credentialFields';
import {SignUpTermsAndConditions} from '../components/legalCaptions';
import {useSignUpForm} from './useSignUpForm';
import {useSignUpFormMutation} from './useSignUpFormMutation';

export function SignUpScreen() {
  const {productId} = useParams('SignUpScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {formMethods} = useSignUpForm();
  const {signUpFreeClient} = useSignUpFormMutation();
  const {isSaving: isJoining, save} = useSave({module: 'SignUpScreen', failureTitle: t('common.unknown_error')});
  const {formState, handleSubmit, reset, setFocus} = formMethods;
  // The form keeps only those up to date that are read each time.
  const {isValid, isDirty} = formState;
  // What was sent stays in the fields.
  const isSent = isValid && !isDirty;

  const submit = handleSubmit(client => {
    const onSaved = () => {
      reset(client);
      navigation.navigate('SignUpSuccessScreen', {email: client.email});
    };
    return save(() => signUpFreeClient({productId, ...client}), {onSaved});
  });
  /** The keyboard's key shows what is still wrong; the button waits until nothing is. */
  const join = () => {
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
