/*
 * Registers the overview screen of a single activity in the stack it is given. The component is
 * loaded through a dynamic import, and the title is translated from the `activityType` route
 * parameter, so one route serves different activities.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getActivityOverviewActivityScreen = lazyScreen(
  async () => (await import('./ActivityOverviewActivityScreen')).ActivityOverviewActivityScreen,
);

export function useOverviewScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  return (
    <Stack.Group>
      <Stack.Screen
        name="ActivityOverviewActivityScreen"
        getComponent={getActivityOverviewActivityScreen}
        options={({route}) => ({
          title: t(route.params.activityType),
          headerVariant: 'secondary',
          animation: 'slide_from_right',
          headerShadowVisible: false,
        })}
      />
    </Stack.Group>
  );
}
