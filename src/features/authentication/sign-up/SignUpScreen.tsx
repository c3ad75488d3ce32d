import {useNavigation} from '@react-navigation/native';
import {StyleSheet} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, YStack} from '@/ui';
import {Form} from '@/ui/inputs/Form';
import {useButtonDistance} from '@/ui/inputs/useButtonDistance';

import {emailField} from '../components/credentialFields';
import {SignUpTermsAndConditions} from './SignUpTermsAndConditions';
import {useSignUpForm} from './useSignUpForm';
import {useSignUpFormMutation} from './useSignUpFormMutation';

export function SignUpScreen() {
  const {productId} = useParams('SignUpScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const bottom = useButtonDistance();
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
    <KeyboardAvoidingScrollView
      style={styles.screen}
      contentContainerStyle={styles.content}
      showsVerticalScrollIndicator={false}
    >
      <YStack flex={1} justifyContent="space-between" px="$16" pt="$16" pb={bottom} gap="$24">
        <YStack gap="$16">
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
        </YStack>
        <Button
          text={t('sign_up.join')}
          disabled={!isValid || isSent || isJoining}
          loading={isJoining}
          onPress={join}
        />
      </YStack>
    </KeyboardAvoidingScrollView>
  );
}

const styles = StyleSheet.create({screen: {flex: 1}, content: {flexGrow: 1}});
