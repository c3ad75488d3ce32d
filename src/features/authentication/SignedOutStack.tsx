/*
 * Builds the navigator for people who aren't signed in, starting at the login screen. The app's
 * brand decides which of two components stands behind the login, password reset and second factor
 * routes, while the route names stay the same. Code that navigates therefore doesn't need to know
 * the brand.
 */
import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {StackNavigator} from '@/shared/navigation';
import {WebViewScreen} from '@/shared/web-view';

import {ForgotPasswordScreen} from './coach-branded/ForgotPasswordScreen';
import {LoginScreen} from './coach-branded/LoginScreen';
import {TwoFactorAuthenticationScreen} from './coach-branded/TwoFactorAuthenticationScreen';
import {VexiaForgotPasswordScreen} from './main-brand/VexiaForgotPasswordScreen';
import {VexiaLoginScreen} from './main-brand/VexiaLoginScreen';
import {VexiaTwoFactorAuthenticationScreen} from './main-brand/VexiaTwoFactorAuthenticationScreen';
import {SelectCoachScreen} from './SelectCoachScreen';
import {SignUpScreen} from './sign-up/SignUpScreen';
import {SignUpSuccessScreen} from './sign-up/SignUpSuccessScreen';
import {useSignedOutNotice} from './useSignedOutNotice';

/**
 * Merges these routes into React Navigation's global param list, so `navigate` calls elsewhere are
 * type-checked against them. A route's params must be changed here together with its screen.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `errorMessage` is shown if a login outside this screen has failed. */
      Login: {errorMessage?: string} | undefined;
      /**
       * The login screen passes the id of the coach's free product.
       */
      SignUpScreen: {productId: string};
      SignUpSuccessScreen: {email: string};
      ForgotPasswordScreen: undefined;
      TwoFactorAuthenticationScreen: {authenticationMethod: 'authenticatorApp' | 'email'};
      /**
       * Takes no params: the coaches and the token travel through `pendingLogin`, which keeps them
       * out of the navigation state.
       */
      SelectCoachRoute: undefined;
    }
  }
}

/**
 * Read once when the module loads, so a later change to `AppEnv` doesn't switch the screens.
 */
const isMainBrand = AppEnv.slug === 'vexia';
/**
 * Created outside the component. A new navigator on each render would be a new component type, and
 * React would remount the screens and lose their state.
 */
const Stack = StackNavigator();

export function SignedOutStack() {
  const {t} = useMobileTranslation();
  // Called in the navigator rather than in a screen, so it stays mounted while the user moves
  // between routes.
  useSignedOutNotice();
  return (
    <Stack.Navigator initialRouteName="Login">
      <Stack.Screen
        name="Login"
        component={isMainBrand ? VexiaLoginScreen : LoginScreen}
        options={{headerShown: false}}
      />
      <Stack.Screen
        name="SignUpScreen"
        component={SignUpScreen}
        options={{headerVariant: 'primary', title: t('sign_up.title'), animation: 'ios_from_right'}}
      />
      <Stack.Screen
        name="SignUpSuccessScreen"
        component={SignUpSuccessScreen}
        options={{headerVariant: 'primary', title: '', animation: 'ios_from_right'}}
      />
      <Stack.Screen
        name="ForgotPasswordScreen"
        component={isMainBrand ? VexiaForgotPasswordScreen : ForgotPasswordScreen}
        options={{headerVariant: 'secondary', headerShown: !isMainBrand, title: t('common.forgot_password')}}
      />
      <Stack.Screen
        name="TwoFactorAuthenticationScreen"
        component={isMainBrand ? VexiaTwoFactorAuthenticationScreen : TwoFactorAuthenticationScreen}
        options={{headerShown: false}}
      />
      <Stack.Screen
        name="SelectCoachRoute"
        component={SelectCoachScreen}
        options={{headerShown: false, title: t('common.select_coach_title')}}
      />
      <Stack.Screen name="WebViewScreen" component={WebViewScreen} options={{headerVariant: 'primary', title: ''}} />
    </Stack.Navigator>
  );
}
