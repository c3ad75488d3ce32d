/*
 * Lists the client's activities with their session counts, and opens an activity's overview on
 * press. The load state is settled first: failed, loading, then empty, each with its own early
 * return. After that, a local flag decides whether the list is shortened. A session count that
 * failed to load hides the subtitle, while a plain null counts as 0.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {ActivityListWidget_ActivityListDocument as ACTIVITY_LIST_QUERY} from '@/api/operations/activities/ActivityOverview.generated';
import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {WidgetHeader} from '@/shared/screen';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {FailedWidget, hasFieldFailed, hasLoadFailed} from '@/shared/widgets';
import {Avatar, Button, Card, Icon, ListItem, Skeleton} from '@/ui';

/**
 * Longer lists start with this many rows and get a button that reveals the rest.
 */
const INITIAL_COUNT = 3;

export function ActivityListWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const query = useQuery(ACTIVITY_LIST_QUERY);
  const [showAll, setShowAll] = useState(false);

  const activities = query.data?.me?.profile?.trackingActivitiesKPIs;
  // Has to come before the check for missing data. A first load that failed may have no data
  // either, and would otherwise keep showing the skeleton.
  if (hasLoadFailed(query, activities)) return <FailedWidget header={t('training.statistics')} query={query} />;
  if (!query.data) return <Skeleton mx="$16" height={64} borderRadius="$12" />;
  // Without activities, the header is left out too, so the widget takes up no space.
  if (!activities?.length) return null;
  // With five activities, three are shown and the button appears because 3 < 5. Once expanded, 5 <
  // 5 is false and it disappears. Nothing sets the flag back, so the list stays expanded until the
  // widget unmounts.
  const visible = showAll ? activities : activities.slice(0, INITIAL_COUNT);

  // Needs a type for the route and the event, so rows without one get no press handler.
  const open = (activityType: TrackingActivityType) => {
    trackEvent({
      feature: 'ActivityOverview',
      action: 'WidgetPressed',
      pageOrScreen: 'ActivitiesScreen',
      source: 'ActivityListWidget',
      activityType,
    });
    navigation.navigate('ActivityOverviewActivityScreen', {activityType});
  };
  return (
    <WidgetHeader mx="$16" header={t('training.statistics')}>
      <Card p={0}>
        {visible.map(({id, type, sessions}, index) => (
          <ListItem
            key={id}
            startComponent={<Avatar icon={<Icon name={getActivityIconName(type)} />} />}
            // In some languages, activity names need two lines.
            title={
              <ListItem.Title variant="subtitle1Bold" numberOfLines={2}>
                {type && t(`activities.${type}`)}
              </ListItem.Title>
            }
            subtitle={hasFieldFailed(query, sessions) ? undefined : t('training.n_sessions', {count: sessions ?? 0})}
            endComponent={<Icon name="ChevronRightIcon" />}
            isFirstItem={index === 0}
            isLastItem={index === visible.length - 1}
            onPress={type ? () => open(type) : undefined}
          />
        ))}
      </Card>
      {visible.length < activities.length && (
        <Button colorVariant="ghost" text={t('common.show_all')} onPress={() => setShowAll(true)} />
      )}
    </WidgetHeader>
  );
}
