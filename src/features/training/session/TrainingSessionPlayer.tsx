import {useStore} from 'jotai';
import {memo, useEffect, useState} from 'react';
import {useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {VIDEO_POSITIONS_KEY} from '@/core/storageKeys';
import {useParams} from '@/shared/navigation';
import {useIsWorkoutBeingSaved, workoutEditDraft} from '@/shared/workouts/log';

import {TrainingSessionListView} from '../list/TrainingSessionListView';
import {useCorrectionsDraft} from '../log/useCorrectionsDraft';
import {useCalculateTotalSets} from '../model/counters';
import type {SavedPerformance} from '../model/performanceItems';
import {PersistentObject} from '../model/PersistentObject';
import {TrainingSessionProvider, type VideoProgressKey} from '../model/TrainingSessionContext';
import {useSlides} from '../model/useSlides';
import {useSlideSharedValue} from '../model/useSlideSharedValue';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import {type Session, SessionSlides} from './SessionSlides';
import {useFeedbackPrompt} from './useFeedbackPrompt';
import {useSessionEnd} from './useSessionEnd';
import {useSessionTime} from './useSessionTime';

interface TrainingSessionPlayerProps {
  /** As the server gave it. */
  session: Session;
  /** The sets of a logged workout that is corrected, as the server gave them. */
  savedPerformance?: SavedPerformance[];
  hasGivenFeedback: boolean;
  /** All exercises in one list, in place of a slide each. */
  isList: boolean;
}

const createVideoProgress = () =>
  new PersistentObject<VideoProgressKey, number>({
    key: VIDEO_POSITIONS_KEY,
    autoDiscardAfterInHours: 72,
    autoSaveMode: {throttle: 5000},
  });

/** Plays a session that is there: keeps what the client does in it, and where they are. */
export const TrainingSessionPlayer = memo(function TrainingSessionPlayer({
  session: plannedSession,
  savedPerformance,
  hasGivenFeedback,
  isList,
}: TrainingSessionPlayerProps) {
  const {workoutSessionId, clientWorkoutId, taskId} = useParams('TrainingSessionScreen');
  const isEditing = Boolean(clientWorkoutId);
  const {session, slides, plannedSlides} = useSlides(plannedSession);

  // The first one: a change in the profile must not open again what the session's end has closed.
  const [metadata] = useState(useTrainingSessionMetadata(plannedSession));
  const sessionTime = useSessionTime({metadata, isEditing});
  useEffect(() => {
    if (taskId) metadata.updateSessionMetadata({taskId});
  }, [taskId, metadata]);
  const initialSlide = useConst(() => {
    const lastSlide = isEditing ? 0 : (metadata.getSessionMetaData().lastSlideIndex ?? 0);
    return Math.max(0, Math.min(lastSlide, slides.length - 1));
  });
  const {currentSlide, onOffsetChange} = useSlideSharedValue(initialSlide);
  const storeSlide = (lastSlideIndex: number) => metadata.updateSessionMetadata({lastSlideIndex});
  useAnimatedReaction(
    () => currentSlide.get(),
    (slide, previous) => {
      if (!isEditing && slide !== previous) scheduleOnRN(storeSlide, slide);
    },
  );

  const {
    performanceItemsMap,
    getPerformanceItem,
    getPerformanceData,
    unplacedPerformance,
    cleanPerformanceItemsStorage,
  } = useTrainingPerformanceItems({
    exercises: plannedSlides,
    savedPerformance,
    sessionStorageKey: isEditing ? null : metadata.trainingSessionStorageKey,
    onStored: sessionTime.noteTick,
  });
  const {totalSets, getCompletionPercentage} = useCalculateTotalSets(session.workoutSessionSets);
  useCorrections({items: performanceItemsMap, savedPerformance});
  const videoProgressPersister = useConst(createVideoProgress);

  const discardSessionData = useLatestCallback(() => {
    if (clientWorkoutId) return workoutEditDraft(clientWorkoutId).clear();
    metadata.clearSessionMetadata();
    cleanPerformanceItemsStorage();
    videoProgressPersister.clearAll();
  });
  const isBeingSaved = useIsWorkoutBeingSaved(clientWorkoutId ?? workoutSessionId);
  const {provideFeedback, askForFeedback} = useFeedbackPrompt({hasGivenFeedback});
  const {endSession} = useSessionEnd({
    session,
    metadata,
    getPerformanceData,
    unplacedPerformance,
    getCompletionPercentage,
    sessionTime,
    discardSessionData,
    askForFeedback,
  });

  return (
    <TrainingSessionProvider
      value={{
        videoProgressPersister,
        startTime: sessionTime.startTime,
        isEditing,
        discardSessionData: isBeingSaved ? undefined : discardSessionData,
        endSession,
        currentSlideSharedValue: currentSlide,
        trackingActivityType: session.trackingActivityType,
        getPerformanceItem,
        isComplete: () => getPerformanceData().length >= totalSets,
        provideFeedback,
        savePausedSessionDuration: sessionTime.savePausedSessionDuration,
      }}
    >
      {isList ? (
        <TrainingSessionListView
          session={session}
          performanceItemsMap={performanceItemsMap}
          getPerformanceItem={getPerformanceItem}
        />
      ) : (
        <SessionSlides
          session={session}
          slides={slides}
          initialSlide={initialSlide}
          onOffsetChange={onOffsetChange}
          totalSets={totalSets}
          getPerformanceData={getPerformanceData}
        />
      )}
    </TrainingSessionProvider>
  );
});

/** Keeps what is changed in a logged workout, as the session under way keeps its own, and brings it back. */
function useCorrections(options: Omit<Parameters<typeof useCorrectionsDraft>[0], 'clientWorkoutId'>) {
  const {clientWorkoutId} = useParams('TrainingSessionScreen');
  const store = useStore();
  const {doneAtom, bringBack, keep} = useCorrectionsDraft({clientWorkoutId: clientWorkoutId ?? '', ...options});
  useConst(() => clientWorkoutId && bringBack());
  const write = useLatestCallback(keep);
  useEffect(
    () => (clientWorkoutId ? store.sub(doneAtom, write) : undefined),
    [clientWorkoutId, store, doneAtom, write],
  );
}
