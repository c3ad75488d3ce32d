/*
 * Shows a row of Google, Apple and Facebook buttons that share one sign-in state.
 * `useSocialSignIn` supplies the pending provider and the function that starts a sign-in, and the
 * row hands both to the three buttons. Each button compares the pending provider with its own to
 * choose between its logo and a spinner.
 */
import type {ComponentType} from 'react';
import {ActivityIndicator} from 'react-native';

import {Stack, XStack} from '@/ui';

import {type SocialProvider, useSocialSignIn} from '../login/useSocialSignIn';
import {AppleLogo, FacebookLogo, GoogleLogo} from './providerLogos';

interface SocialLoginProps {
  /** The provider whose login is pending. */
  provider: SocialProvider | null;
  /**
   * Returns nothing: the row discards the result of the hook's function with `void`.
   */
  signInWith: (provider: SocialProvider) => void;
  backgroundColor: '$surfaceTertiary' | '$white';
}

interface ProviderButtonProps extends SocialLoginProps {
  /**
   * The provider this button stands for, whereas the inherited `provider` is the pending one, or
   * null.
   */
  buttonProvider: SocialProvider;
  name: string;
  Logo: ComponentType;
}

function ProviderButton({buttonProvider, name, Logo, provider, signInWith, backgroundColor}: ProviderButtonProps) {
  // If `provider` is 'google', the Google button shows the spinner. Apple and Facebook keep their
  // logos but are disabled too, so a second sign-in can't be started from the row.
  const isPending = provider === buttonProvider;
  return (
    <Stack
      accessibilityRole="button"
      aria-label={name}
      aria-busy={isPending}
      width={56}
      height={56}
      alignItems="center"
      justifyContent="center"
      borderRadius="$8"
      backgroundColor={backgroundColor}
      pressStyle={{opacity: 0.6}}
      disabled={provider !== null}
      onPress={() => signInWith(buttonProvider)}
    >
      {isPending ? <ActivityIndicator size="small" /> : <Logo />}
    </Stack>
  );
}

const LoginWithGoogleButton = (signIn: SocialLoginProps) => (
  <ProviderButton buttonProvider="google" name="Google" Logo={GoogleLogo} {...signIn} />
);
const LoginWithAppleButton = (signIn: SocialLoginProps) => (
  <ProviderButton buttonProvider="apple" name="Apple" Logo={AppleLogo} {...signIn} />
);
const LoginWithFacebookButton = (signIn: SocialLoginProps) => (
  <ProviderButton buttonProvider="facebook" name="Facebook" Logo={FacebookLogo} {...signIn} />
);

export function SocialLoginButtons({
  backgroundColor = '$surfaceTertiary',
}: Partial<Pick<SocialLoginProps, 'backgroundColor'>>) {
  const {provider, signInWith} = useSocialSignIn();
  const signIn = {provider, backgroundColor, signInWith: (selected: SocialProvider) => void signInWith(selected)};
  return (
    <XStack gap="$16" justifyContent="center">
      <LoginWithGoogleButton {...signIn} />
      <LoginWithAppleButton {...signIn} />
      <LoginWithFacebookButton {...signIn} />
    </XStack>
  );
}
