/*
 * Registers the onboarding screens in a navigation stack. Each screen component sits behind a
 * dynamic import that is handed to `lazyScreen`, so its module is requested through a getter
 * instead of being a static import here. The hook returns a fragment of `Stack.Screen` elements
 * for the caller to place in its navigator. The route names have to match the keys in
 * `RootParamList`.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

export const getStartOnboardingScreen = lazyScreen(
  async () => (await import('./StartOnboardingScreen')).StartOnboardingScreen,
);
const getBasicOnboardingScreen = lazyScreen(
  async () => (await import('./basic/BasicOnboardingScreen')).BasicOnboardingScreen,
);
const getOnboardingFormScreen = lazyScreen(
  async () => (await import('./form/OnboardingFormScreen')).OnboardingFormScreen,
);
const getOnboardingScreen = lazyScreen(async () => (await import('./OnboardingScreen')).OnboardingScreen);
const getOnboardingWelcomeVideoScreen = lazyScreen(
  async () => (await import('./video/OnboardingWelcomeVideoScreen')).OnboardingWelcomeVideoScreen,
);

/**
 * Reads translations through a hook, so it must be called unconditionally while rendering.
 */
export function useOnboardingScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  // Shared by two screens. `OnboardingScreen` hides its header, so the title isn't drawn there.
  const title = t('questionnaire.screen_title');
  return (
    <>
      <Stack.Screen
        name="StartOnboardingScreen"
        getComponent={getStartOnboardingScreen}
        options={{headerShown: false, gestureEnabled: false}}
      />
      <Stack.Screen
        name="BasicOnboardingScreen"
        getComponent={getBasicOnboardingScreen}
        options={{headerShown: false}}
      />
      <Stack.Screen name="OnboardingFormScreen" getComponent={getOnboardingFormScreen} options={{title}} />
      <Stack.Screen name="OnboardingScreen" getComponent={getOnboardingScreen} options={{title, headerShown: false}} />
      <Stack.Screen
        name="OnboardingWelcomeVideoScreen"
        getComponent={getOnboardingWelcomeVideoScreen}
        options={{presentation: 'modal', headerVariant: 'transparent-close'}}
      />
    </>
  );
}
