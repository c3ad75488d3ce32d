import {useQuery} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {useLayoutEffect, useState} from 'react';

import {
  type TrainingSessionOverviewScreen_WorkoutPlanSessionQuery as SessionAnswer,
  TrainingSessionOverviewScreen_WorkoutPlanSessionDocument as SessionQuery,
} from '@/api/operations/training/SessionOverview.generated';
import {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen} from '@/shared/errors';
import {useFormatDate} from '@/shared/formatting';
import {getTitleAlign, useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Alert, Card, Chip, IconButton, ListItem, ScrollView, Skeleton, Text, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {useSessionPausedAt} from '../model/useTrainingSessionMetadata';
import {getStartButtonsHeight, StartButtons} from './StartButtons';
import {TrainingSetCard} from './TrainingSetCard';
import {usePreparedPlayer} from './usePreparedPlayer';
import {useUnfinishedWorkout} from './useUnfinishedWorkout';

type Session = NonNullable<SessionAnswer['workoutPlanSession']>;

/** What a planned session holds, and the one place where it is started, resumed or started anew. */
export function TrainingSessionOverviewScreen() {
  const {sessionId} = useParams('TrainingSessionOverviewScreen');
  const query = useQuery(SessionQuery, {variables: {workoutSessionId: sessionId}});
  useUnfinishedWorkout();
  return (
    <QueryContent
      query={query}
      // Without its sets it would look empty.
      select={({workoutPlanSession}) =>
        hasLoadFailed(query, workoutPlanSession?.workoutSessionSets) ? undefined : workoutPlanSession
      }
      skeleton={<Loading />}
      whenMissing={<NotFoundScreen />}
      module="TrainingSessionOverviewScreen"
    >
      {session => <SessionOverview session={session} />}
    </QueryContent>
  );
}

function SessionOverview({session}: {session: Session}) {
  const {name, totalExercises, totalSets, trackingActivityType, workoutSessionSets} = session;
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDate} = useFormatDate();
  const pausedAt = usePausedAt(session);
  const isPaused = Boolean(pausedAt);
  const bottom = useFooterButtonInset();
  useSessionHeader(session);
  usePreparedPlayer();

  return (
    <YStack f={1} bg="$surfaceSecondary">
      <ScrollView
        f={1}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{p: '$16', pb: bottom + getStartButtonsHeight(isPaused) + 32, gap: '$24'}}
      >
        {pausedAt && <Alert text={t('session_paused_on', {date: formatDate(pausedAt, {format: 'date'})})} />}
        <Text variant="title1" accessibilityRole="header">
          {name}
        </Text>
        <Equipment session={session} />
        <YStack gap="$4">
          {totalExercises !== null && <Text variant="title2">{t('exercise_count', {count: totalExercises})}</Text>}
          {totalSets !== null && <Text color="$textSecondary">{t('set_count', {count: totalSets})}</Text>}
        </YStack>
        {workoutSessionSets?.map((set, index) => (
          <TrainingSetCard key={index} set={set} activityType={trackingActivityType} />
        ))}
      </ScrollView>
      <StartButtons session={session} isPaused={isPaused} />
    </YStack>
  );
}

/** When the session was paused. Stands still while the player opens over the screen and begins to keep its progress. */
function usePausedAt(session: Session) {
  const pausedAt = useSessionPausedAt(session);
  const isFocused = useIsFocused();
  const [shown, setShown] = useState(pausedAt);
  if (isFocused && shown !== pausedAt) setShown(pausedAt);
  return shown;
}

function useSessionHeader(session: Session) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const {trackingActivityType} = session;
    navigation.setOptions({
      ...(trackingActivityType && {title: t(trackingActivityType)}),
      headerRight: () => <HeaderButtons session={session} />,
      headerTitleAlign: getTitleAlign(),
    });
  }, [navigation, session, t]);
}

function HeaderButtons({session: {id, name, trackingActivityType}}: {session: Session}) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {newTrainingTracker} = useCoachFeatures();
  const schedule = () => {
    trackEvent({
      feature: 'Planner',
      action: 'TaskFormOpened',
      pageOrScreen: 'TrainingSessionOverviewScreen',
      source: 'Workouts',
    });
    navigation.navigate('PlannerTaskCreateScreen', {
      mode: 'create',
      category: ClientPlannerTaskCategory.Activity,
      title: name,
      details: {workoutSessionId: id, trackingActivityType},
    });
  };
  return (
    <XStack mr="$8">
      <IconButton icon="ScheduleIcon" aria-label={t('planner.schedule_task')} onPress={schedule} />
      {newTrainingTracker && (
        <IconButton
          icon="SettingsIcon"
          aria-label={t('training_tracker_settings.training_settings')}
          onPress={() => navigation.navigate('TrainingTrackerSettingsScreen')}
        />
      )}
    </XStack>
  );
}

/** What the client should have at hand, each thing once. */
function Equipment({session: {workoutSessionSets}}: {session: Session}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const exercises = workoutSessionSets?.flatMap(set => set.exercises) ?? [];
  const equipment = [...new Set(exercises.flatMap(({exercise}) => exercise.equipment ?? []))];
  if (equipment.length === 0) return null;
  return (
    <YStack gap="$8">
      <Text variant="subtitle2Bold">{t('equipment')}:</Text>
      <XStack flexWrap="wrap" gap="$8">
        {equipment.map(thing => (
          <Chip key={thing} text={t(`exercise_equipment.${thing}`)} />
        ))}
      </XStack>
    </YStack>
  );
}

const Loading = () => (
  <YStack f={1} bg="$surfaceSecondary" pt="$32" px="$16" gap="$16">
    <Skeleton.Text variant="title1" width="60%" />
    <YStack gap="$4">
      <Skeleton.Text variant="title2" width="40%" />
      <Skeleton.Text width="30%" />
    </YStack>
    {[1, 3, 2].map(rows => (
      <Card key={rows} p={0}>
        {Array.from({length: rows}, (_, index) => (
          <ListItem.Loading key={index} showDivider={false} />
        ))}
      </Card>
    ))}
  </YStack>
);
