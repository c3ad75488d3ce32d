/*
 * Registers the two health screens as modals and adds them to the app's route types. Their modules
 * are loaded on demand through `lazyScreen`.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/**
 * Merged into React Navigation's own types, so `navigate` accepts these names, without params.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AppleHealthScreen: undefined;
      GoogleFitScreen: undefined;
    }
  }
}

const getAppleHealthScreen = lazyScreen(async () => (await import('./AppleHealthScreen')).AppleHealthScreen);
const getGoogleFitScreen = lazyScreen(async () => (await import('./GoogleFitScreen')).GoogleFitScreen);

/**
 * Returns elements to place inside a navigator, which accepts screens and groups but not custom
 * components.
 */
export function useHealthIntegrationScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  return (
    <Stack.Group screenOptions={{headerVariant: 'secondary', presentation: 'modal', title: t('integrations')}}>
      <Stack.Screen name="AppleHealthScreen" getComponent={getAppleHealthScreen} />
      <Stack.Screen name="GoogleFitScreen" getComponent={getGoogleFitScreen} />
    </Stack.Group>
  );
}
