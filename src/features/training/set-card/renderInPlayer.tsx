/*
 * Renders part of the player for tests, inside the providers it needs. The given set is turned
 * into slides, and the first one becomes the current exercise. Slots come from the real
 * `useTrainingPerformanceItems`, while the rest of the session is mostly stubs. `readSlot` then
 * looks up a slot's state in Jotai's default store, which the components share because no other
 * store is provided.
 */
import {render} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {type ReactNode, useState} from 'react';
import {makeMutable} from 'react-native-reanimated';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {UserContext} from '@/core/login/UserContext';
import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';

import {type GetPerformanceItem, getPerformanceItemAtom, type PerformanceItemRef} from '../model/performanceItems';
import {PersistentObject} from '../model/PersistentObject';
import {getTrainingExercisesListFromSets, type TrainingSet, type TrainingSlide} from '../model/slides';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider, type TrainingSessionValue} from '../model/TrainingSessionContext';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';

/**
 * Also stands in for a `GetPerformanceItem` that finds nothing, until the first render.
 */
const noop = () => undefined;
const login = {client: 'UnAuthenticated', role: null, setUser: noop} as const;
const profile = {...DEFAULT_PROFILE, profileId: 'Ann', loaded: true, refetch: () => Promise.resolve()};

/**
 * Only `getPerformanceItem` comes from the caller. The callbacks do nothing, and the session never
 * counts as complete.
 */
export const createTestSession = (getPerformanceItem: GetPerformanceItem): TrainingSessionValue => ({
  videoProgressPersister: new PersistentObject({key: 'videos'}),
  startTime: new Date(),
  isEditing: false,
  discardSessionData: noop,
  endSession: noop,
  currentSlideSharedValue: makeMutable(0),
  trackingActivityType: null,
  getPerformanceItem,
  isComplete: () => false,
  provideFeedback: noop,
  savePausedSessionDuration: noop,
});

/** For tests: renders a part of the player with the first slide of `set`. */
export function renderInPlayer(
  set: TrainingSet,
  renderContent: (slide: TrainingSlide, getPerformanceItem: GetPerformanceItem) => ReactNode,
) {
  const slides = getTrainingExercisesListFromSets([set]);
  // The set must produce at least one slide. An empty one would fail as soon as the slide is used.
  const slide = slides[0]!;
  // Assigned while `Player` renders, so that `readSlot` can use the hook's result from outside the
  // component.
  let getItem: GetPerformanceItem = noop;

  function Player() {
    const {getPerformanceItem} = useTrainingPerformanceItems({slides});
    // The initializer runs once per mount, so the start time and the shared slide position survive
    // re-renders.
    const [session] = useState(() => createTestSession(getPerformanceItem));
    getItem = getPerformanceItem;
    return (
      <TrainingSessionProvider value={session}>
        <TrainingExerciseProvider slide={slide}>{renderContent(slide, getPerformanceItem)}</TrainingExerciseProvider>
      </TrainingSessionProvider>
    );
  }

  const view = render(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <UserContext value={login}>
        <ProfileContext value={profile}>
          <Player />
        </ProfileContext>
      </UserContext>
    </SafeAreaProvider>,
  );
  // In `readSlot`, the reference is spread last, so a test can name another exercise of the same
  // slide.
  return {
    ...view,
    /** The state of a slot. Defaults to the slide's exercise. */
    readSlot: (ref: PerformanceItemRef) =>
      getDefaultStore().get(getPerformanceItemAtom(getItem, {uniqueExerciseId: slide.uniqueExerciseId, ...ref})),
  };
}
