/*
 * Loads what the player needs and mounts it once everything is there: the session, and for a
 * correction also the sets that were logged. The session comes from the network, with the cache as
 * a substitute when the network fails or takes too long. Logged sets have no such substitute, so a
 * failed request for them leads to an error with a retry. While the screen is open, it keeps the
 * device awake and stops the window from resizing with the keyboard.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useState} from 'react';
import {AndroidSoftInputModes, KeyboardController} from 'react-native-keyboard-controller';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  TrainingSessionScreen_SavedProgressDocument,
  TrainingSessionScreen_SessionDocument,
} from '@/api/operations/training/SessionPlayer.generated';
import {TrainingTrackerMode} from '@/api/schemaTypes.generated';
import {useProfile, useProfileSettings} from '@/core/profile/useProfile';
import {useKeepAwake} from '@/platform/awake';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {isWorkoutIncomplete} from '@/shared/workouts/log';
import {IconButton, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {useToastOffset} from '@/ui/overlays/useToastOffset';

import {HEADER_HEIGHT} from '../circuit/headerTop';
import {TrainingSessionPlayer} from './TrainingSessionPlayer';

/** Plays a planned session, or opens a logged workout to correct it. */
export function TrainingSessionScreen() {
  const {workoutSessionId, clientWorkoutId} = useParams('TrainingSessionScreen');
  const {profileId} = useProfile();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  // Keep the initial mode: if the choice can't be saved, the player must not switch in mid-session.
  const [mode] = useState(trainingTrackerSettings?.defaultTrackerMode);
  // Any other mode, or none at all, shows slides.
  const isList = mode === TrainingTrackerMode.List;
  // Dark for the detailed mode, so that the screen doesn't flash before the dark slides appear.
  const loading = <Loading isDark={mode === TrainingTrackerMode.Detailed} />;
  useKeepAwake('TrainingSessionScreen');
  useFixedWindowWithKeyboard();
  useToastOffset(HEADER_HEIGHT);

  const sessionQuery = useSession(workoutSessionId);
  // The empty id just satisfies the variable's type, since the query is skipped without a logged
  // workout.
  const savedQuery = useQuery(TrainingSessionScreen_SavedProgressDocument, {
    variables: {clientWorkoutId: clientWorkoutId ?? '', profileId},
    skip: !clientWorkoutId,
    // Cached sets may be older than the last correction and would overwrite it.
    fetchPolicy: 'network-only',
    context: {fillFromCache: false},
  });
  // `select` tells two cases apart. Undefined means that the session hasn't loaded or its sets
  // failed, which leads to the skeleton or a retry. Null means that the server has no such
  // session, which leads to `NotFoundScreen`. The inner query holds the player back until the
  // logged sets are there, because the player takes them as its starting state.
  return (
    <QueryContent
      query={sessionQuery}
      select={({workoutPlanSession, clientHasGivenFeedback}) =>
        hasLoadFailed(sessionQuery, workoutPlanSession?.workoutSessionSets)
          ? undefined
          : workoutPlanSession && {session: workoutPlanSession, hasGivenFeedback: clientHasGivenFeedback === true}
      }
      skeleton={loading}
      whenMissing={<NotFoundScreen />}
      module="TrainingSessionScreen"
    >
      {player =>
        clientWorkoutId ? (
          <QueryContent
            query={savedQuery}
            select={data => (isWorkoutIncomplete(savedQuery) ? undefined : data.clientExerciseSetPerformance)}
            skeleton={loading}
            module="TrainingSessionScreen"
          >
            {savedPerformance => (
              <TrainingSessionPlayer {...player} isList={isList} savedPerformance={savedPerformance} />
            )}
          </QueryContent>
        ) : (
          <TrainingSessionPlayer {...player} isList={isList} />
        )
      }
    </QueryContent>
  );
}

/** Gym Wi-Fi is slow: after this time, use the cached session, which the overview has just fetched. */
const USE_CACHE_AFTER_MS = 1000;

/** Fetches the session with the latest history. Falls back to the cache if the network is slow or fails. */
function useSession(workoutSessionId: string) {
  const client = useApolloClient();
  const options = {variables: {workoutSessionId}};
  // This policy doesn't read the cache first, so `data` stays empty until the response comes. That
  // leaves the choice to use the cache to the code below.
  const query = useQuery(TrainingSessionScreen_SessionDocument, {...options, fetchPolicy: 'network-only'});
  const [isSlow, setIsSlow] = useState(false);
  // Starts once when the screen opens. The third argument of `setTimeout` is passed on, so the
  // timer calls `setIsSlow(true)`.
  useEffect(() => {
    const timer = setTimeout(setIsSlow, USE_CACHE_AFTER_MS, true);
    return () => clearTimeout(timer);
  }, []);
  // `readQuery` returns null if the cache lacks part of the session. Left as null, it would pass
  // for a deleted session.
  const readCached = () => client.readQuery({query: TrainingSessionScreen_SessionDocument, ...options}) ?? undefined;
  // A response from the network takes precedence, even if it arrives after the cached session has
  // been shown.
  return {...query, data: query.data ?? (query.error || isSlow ? readCached() : undefined)};
}

/** The cards move with the keyboard, so the window must not. */
function useFixedWindowWithKeyboard() {
  useEffect(() => {
    // The input mode applies to the whole Android window, not just this screen, so the cleanup has
    // to restore the default for the other screens.
    KeyboardController.setInputMode(AndroidSoftInputModes.SOFT_INPUT_ADJUST_NOTHING);
    return () => KeyboardController.setDefaultMode();
  }, []);
}

/**
 * Brings its own back button, because the screen is registered without a header and a slow load
 * would otherwise offer no visible way out.
 */
function Loading({isDark}: {isDark: boolean}) {
  const {top} = useSafeAreaInsets();
  const navigation = useNavigation();
  return (
    <YStack f={1} bg={isDark ? '$black' : '$surfaceSecondary'}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <CenteredActivityIndicator size="lg" color={isDark ? '$white' : '$textSecondary'} />
      <IconButton
        pos="absolute"
        top={top + 8}
        l={8}
        icon="ChevronLeftIcon"
        variant={isDark ? 'primaryLight' : 'primary'}
        onPress={() => navigation.goBack()}
        {...getAccessibilityProps('button', 'back')}
      />
    </YStack>
  );
}
