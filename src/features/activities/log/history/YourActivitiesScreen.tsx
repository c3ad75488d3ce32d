/*
 * Loads a profile's activities for the given period and shows them in a list that can be
 * refreshed. QueryContent handles the first load, while a failed refresh keeps the old list and
 * shows a toast. Separately, useBackToToday changes where going back leads if the screen below is
 * outdated.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation, usePreventRemove} from '@react-navigation/native';
import {useEffect, useState} from 'react';

import {ActivityHistoryDocument as ActivityHistoryQuery} from '@/api/operations/activities/ActivityHistory.generated';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useParams} from '@/shared/navigation';
import {QueryContent, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Stack, Toast} from '@/ui';

import {YourActivitiesScreenActivityFlatList} from '../../overview/list/YourActivitiesScreenActivityFlatList';

const padding = {paddingVertical: 24};

/** Activities of one day or of all time. Coaches can open this screen too. */
export function YourActivitiesScreen() {
  const {profileId, from, to, byDate, disableEditing} = useParams('YourActivitiesScreen');
  const {t} = useMobileTranslation();
  const query = useQuery(ActivityHistoryQuery, {variables: {id: profileId, from, to, byDate}});
  const {data, error, networkStatus, refetch} = query;
  useBackToToday();

  // An error together with data means that a list is already visible, so only the refresh has
  // failed.
  const hasFailedToRefresh = Boolean(error && data);
  useEffect(() => {
    if (!hasFailedToRefresh) return;
    crashReports.captureException(error, {tags: {module: 'YourActivitiesScreen'}});
    Toast.show({status: 'error', title: t('error.something_went_wrong')});
    // oxlint-disable-next-line react/exhaustive-deps -- once per failure
  }, [hasFailedToRefresh]);

  // If the history itself failed to load, select returns undefined, so that the failure isn't
  // shown as an empty list. The rejection of refetch is ignored because the same error arrives
  // through the query and is reported by the effect above.
  return (
    <Stack f={1} bg="$surfaceTertiary">
      <StatusBar style="dark" />
      <QueryContent
        query={query}
        select={({profile}) => (hasLoadFailed(query, profile?.trackingActivityHistory) ? undefined : profile)}
        module="YourActivitiesScreen"
      >
        {({trackingActivityHistory}) => (
          <YourActivitiesScreenActivityFlatList
            activities={trackingActivityHistory ?? []}
            loading={false}
            refreshing={networkStatus === NetworkStatus.refetch}
            refetch={() => void refetch().catch(() => undefined)}
            contentContainerStyle={padding}
            disableEditing={disableEditing}
          />
        )}
      </QueryContent>
    </Stack>
  );
}

/** Don't return to these screens, because they are outdated once the activity is saved. */
const OUTDATED_SCREENS = ['AddActivityScreen', 'ActivityTrackerSummaryScreen', 'StartActivityScreen'];

/**
 * Leaving takes two steps. The first attempt is blocked and only sets isLeaving. After the next
 * render nothing is blocked any more, and the effect can go to the Today tab. Dispatching directly
 * in the callback would run into the block again.
 */
function useBackToToday() {
  const navigation = useNavigation();
  // Read once when the screen opens: the last route is this screen, so -2 is the one below. If
  // there is none, going back works as usual.
  const [returnsToToday] = useState(() => {
    const below = navigation.getState()?.routes.at(-2);
    return Boolean(below && OUTDATED_SCREENS.includes(below.name));
  });
  const [isLeaving, setIsLeaving] = useState(false);
  usePreventRemove(returnsToToday && !isLeaving, () => setIsLeaving(true));
  useEffect(() => {
    if (isLeaving) navigation.dispatch(StackActions.popTo('ClientTabNavigator', {screen: 'TodayScreen'}));
  }, [isLeaving, navigation]);
}
