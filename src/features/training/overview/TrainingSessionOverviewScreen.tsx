/*
 * Loads a session by the id in the route and shows its name, equipment, totals and sets above the
 * start buttons. QueryContent decides between skeleton, missing screen and content, so
 * SessionOverview and the components below it can rely on a loaded session. The paused date is
 * read once in SessionOverview and drives the alert, the padding and the buttons, which therefore
 * change together. The header is set from within the content, so its buttons appear once the
 * session is there.
 */
import {useQuery} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {useLayoutEffect, useState} from 'react';

import {
  type TrainingSessionOverviewScreen_WorkoutPlanSessionQuery as SessionData,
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
import {TrainingSetCard} from '../set-card/TrainingSetCard';
import {getStartButtonsHeight, StartButtons} from './StartButtons';
import {usePreloadPlayer} from './usePreloadPlayer';
import {useUnfinishedWorkout} from './useUnfinishedWorkout';

/**
 * The query's session without null, as the content is rendered with a loaded one.
 */
type Session = NonNullable<SessionData['workoutPlanSession']>;

/** The only screen on which a session is started, resumed or restarted. */
export function TrainingSessionOverviewScreen() {
  const {sessionId} = useParams('TrainingSessionOverviewScreen');
  const query = useQuery(SessionQuery, {variables: {workoutSessionId: sessionId}});
  useUnfinishedWorkout();
  return (
    <QueryContent
      query={query}
      // Without its sets, the session would look empty.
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

/**
 * A total of null hides its line, while 0 is still shown. The scroll content ends with padding for
 * the buttons that lie over it: on top of the inset, 108 + 32 = 140 when paused and 48 + 32 = 80
 * otherwise. Without it, the last set couldn't be scrolled clear of them.
 */
function SessionOverview({session}: {session: Session}) {
  const {name, totalExercises, totalSets, trackingActivityType, workoutSessionSets} = session;
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDate} = useFormatDate();
  const pausedAt = usePausedAt(session);
  const isPaused = Boolean(pausedAt);
  const bottom = useFooterButtonInset();
  useSessionHeader(session);
  usePreloadPlayer();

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

/**
 * Doesn't change while another screen is open: the player stores its start time as it opens, and this screen would
 * briefly show the session as paused.
 */
function usePausedAt(session: Session) {
  const pausedAt = useSessionPausedAt(session);
  const isFocused = useIsFocused();
  const [displayed, setDisplayed] = useState(pausedAt);
  // Setting state while rendering makes React render again at once, before the children see the
  // old value. The comparison ends this after one extra pass; it is by identity, so a date object
  // created anew on each render would loop endlessly. On return to this screen, the focus change
  // triggers a render that catches up with the current value.
  if (isFocused && displayed !== pausedAt) setDisplayed(pausedAt);
  return displayed;
}

/**
 * Runs as a layout effect, so that the title and buttons are in place before the screen is
 * painted. Without an activity type the title is left out of the options, since setOptions merges
 * them and an undefined title would override the existing one.
 */
function useSessionHeader(session: Session) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const {trackingActivityType} = session;
    navigation.setOptions({
      ...(trackingActivityType && {title: t(trackingActivityType)}),
      // Closes over the session, which is why the effect depends on it: after a refetch, the
      // schedule button has to pass on the new name and id.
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
  // Opens the planner's form filled in with the session's name as title, and with its id and
  // activity type as details that tie the task to this session.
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

function Equipment({session: {workoutSessionSets}}: {session: Session}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // Sets that are null and exercises without equipment count as empty lists, so they add nothing.
  const exercises = workoutSessionSets?.flatMap(set => set.exercises) ?? [];
  // The Set removes duplicates and keeps the order of first appearance: [A, B] and [B, C] give A,
  // B, C. The chips use the item as their key, so they depend on this.
  const equipment = [...new Set(exercises.flatMap(({exercise}) => exercise.equipment ?? []))];
  // Leaves out the heading too when no exercise needs equipment.
  if (equipment.length === 0) return null;
  return (
    <YStack gap="$8">
      <Text variant="subtitle2Bold">{t('equipment')}:</Text>
      <XStack flexWrap="wrap" gap="$8">
        {equipment.map(item => (
          <Chip key={item} text={t(`exercise_equipment.${item}`)} />
        ))}
      </XStack>
    </YStack>
  );
}

/**
 * Imitates the layout of the loaded screen: a title, two lines of totals and three cards. The row
 * counts double as keys, so they have to differ from each other.
 */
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
