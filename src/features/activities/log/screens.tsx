/*
 * Registers the activity screens in two groups, each returned by a hook that takes the navigator's
 * Stack. The screen components are imported dynamically inside the functions given to lazyScreen,
 * and reach the navigator through getComponent. The hooks themselves only settle titles, headers
 * and presentation.
 */
import {useUser} from '@/core/login/UserContext';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/**
 * Created at module level, so that getComponent receives the same function on each render. The
 * import resolves to the whole module, from which the named export is picked.
 */
const getYourActivitiesScreen = lazyScreen(
  async () => (await import('./history/YourActivitiesScreen')).YourActivitiesScreen,
);
const getCelebrationDescriptionScreen = lazyScreen(
  async () => (await import('./history/CelebrationDescriptionScreen')).CelebrationDescriptionScreen,
);
const getAddActivityScreen = lazyScreen(async () => (await import('./picker/AddActivityScreen')).AddActivityScreen);
const getLogActivityScreen = lazyScreen(async () => (await import('./form/LogActivityScreen')).LogActivityScreen);
const getActivityTrackerSummaryScreen = lazyScreen(
  async () => (await import('./summary/ActivityTrackerSummaryScreen')).ActivityTrackerSummaryScreen,
);

/** Also available to coaches. */
export function useActivityHistoryScreens({Stack}: {Stack: AppStack}) {
  // Clients get a title from the mobile translations, everyone else one from the messenger's.
  const {isClient} = useUser();
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const {t: tMessenger} = useMessengerTranslation();
  return (
    <Stack.Group>
      <Stack.Screen
        name="YourActivitiesScreen"
        getComponent={getYourActivitiesScreen}
        options={{
          title: isClient ? t('your_activities') : tMessenger('activities'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
        }}
      />
    </Stack.Group>
  );
}

/**
 * The options of LogActivityScreen are a function because its title depends on the route: the type
 * param becomes part of the translation key, so each navigation to that screen has to pass one.
 * The summary hides the navigator's header, as it draws its own back button over the page, also
 * while loading.
 */
export function useActivityLogScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  return (
    <Stack.Group>
      <Stack.Screen
        name="AddActivityScreen"
        getComponent={getAddActivityScreen}
        options={{title: t('activities.choose_activity'), headerVariant: 'secondary', headerShadowVisible: false}}
      />
      <Stack.Screen
        name="LogActivityScreen"
        getComponent={getLogActivityScreen}
        options={({route}) => ({
          title: t(`activities.${route.params.type}`),
          headerVariant: 'secondary',
          presentation: 'modal',
        })}
      />
      <Stack.Screen
        name="ActivityTrackerSummaryScreen"
        getComponent={getActivityTrackerSummaryScreen}
        options={{headerShown: false, presentation: 'card', animation: 'slide_from_right'}}
      />
      <Stack.Screen
        name="CelebrationDescriptionScreen"
        getComponent={getCelebrationDescriptionScreen}
        options={{title: t('common.info'), headerVariant: 'secondary', presentation: 'modal'}}
      />
    </Stack.Group>
  );
}
