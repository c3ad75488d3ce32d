import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      YouScreen: undefined;
      SettingsScreen: undefined;
      MeasurementSystemSettingsScreen: undefined;
    }
  }
}

/** The client's You tab. */
export const getYouScreen = lazyScreen(async () => (await import('./you/YouScreen')).YouScreen);

const getSettingsScreen = lazyScreen(async () => (await import('./settings/SettingsScreen')).SettingsScreen);
const getMeasurementSystemSettingsScreen = lazyScreen(
  async () => (await import('./settings/MeasurementSystemSettingsScreen')).MeasurementSystemSettingsScreen,
);

export function useSettingsScreens({Stack}: {Stack: AppStack}) {
  const {isClient} = useUser();
  const {t} = useMobileTranslation();
  if (!isClient) return null;
  return (
    <Stack.Group screenOptions={{headerVariant: 'primary', presentation: 'card'}}>
      <Stack.Screen name="SettingsScreen" getComponent={getSettingsScreen} options={{title: t('common.settings')}} />
      <Stack.Screen
        name="MeasurementSystemSettingsScreen"
        getComponent={getMeasurementSystemSettingsScreen}
        options={{title: t('you.settings.measurement_system')}}
      />
    </Stack.Group>
  );
}
