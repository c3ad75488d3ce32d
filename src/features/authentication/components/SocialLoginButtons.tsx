import type {ComponentType} from 'react';
import {ActivityIndicator} from 'react-native';

import {Stack, XStack} from '@/ui';

import {type SocialProvider, useSocialSignIn} from '../login/useSocialSignIn';
import {AppleLogo, FacebookLogo, GoogleLogo} from './providerLogos';

interface SignIn {
  /** Whose sign-in is under way. */
  provider: SocialProvider | null;
  signInWith: (provider: SocialProvider) => void;
  backgroundColor: '$surfaceTertiary' | '$white';
}

interface ProviderButtonProps extends SignIn {
  own: SocialProvider;
  name: string;
  Logo: ComponentType;
}

function ProviderButton({own, name, Logo, provider, signInWith, backgroundColor}: ProviderButtonProps) {
  const isBusy = provider === own;
  return (
    <Stack
      accessibilityRole="button"
      aria-label={name}
      aria-busy={isBusy}
      width={56}
      height={56}
      alignItems="center"
      justifyContent="center"
      borderRadius="$8"
      backgroundColor={backgroundColor}
      pressStyle={{opacity: 0.6}}
      disabled={provider !== null}
      onPress={() => signInWith(own)}
    >
      {isBusy ? <ActivityIndicator size="small" /> : <Logo />}
    </Stack>
  );
}

const LoginWithGoogleButton = (signIn: SignIn) => (
  <ProviderButton own="google" name="Google" Logo={GoogleLogo} {...signIn} />
);
const LoginWithAppleButton = (signIn: SignIn) => (
  <ProviderButton own="apple" name="Apple" Logo={AppleLogo} {...signIn} />
);
const LoginWithFacebookButton = (signIn: SignIn) => (
  <ProviderButton own="facebook" name="Facebook" Logo={FacebookLogo} {...signIn} />
);

/** Ways to sign in with an account elsewhere, one at a time. */
export function SocialLoginButtons({backgroundColor = '$surfaceTertiary'}: Partial<Pick<SignIn, 'backgroundColor'>>) {
  const {provider, signInWith} = useSocialSignIn();
  const signIn = {provider, backgroundColor, signInWith: (chosen: SocialProvider) => void signInWith(chosen)};
  return (
    <XStack gap="$16" justifyContent="center">
      <LoginWithGoogleButton {...signIn} />
      <LoginWithAppleButton {...signIn} />
      <LoginWithFacebookButton {...signIn} />
    </XStack>
  );
}
