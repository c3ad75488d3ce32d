type AuthenticationMethod = 'authenticatorApp' | 'email';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `errorMessage`: what a sign-in outside the screen has failed with. */
      Login: {errorMessage?: string} | undefined;
      SignUpScreen: {productId: string};
      SignUpSuccessScreen: {email: string};
      ForgotPasswordScreen: undefined;
      TwoFactorAuthenticationScreen: {authenticationMethod: AuthenticationMethod};
      SelectCoachRoute: undefined;
    }
  }
}
