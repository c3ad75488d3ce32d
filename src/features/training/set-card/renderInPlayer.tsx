import {render} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {type ReactNode, useState} from 'react';
import {makeMutable} from 'react-native-reanimated';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {UserContext} from '@/core/login/UserContext';
import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';

import {PersistentObject} from '../model/PersistentObject';
import {type GetPerformanceItem, getPerformanceItemAtom, type PerformanceItemRef} from '../model/performanceItems';
import {getTrainingExercisesListFromSets, type TrainingExercise, type TrainingSet} from '../model/slides';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider, type TrainingSessionValue} from '../model/TrainingSessionContext';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';

const nothing = () => undefined;
const login = {client: 'UnAuthenticated', role: null, setUser: nothing} as const;
const profile = {...DEFAULT_PROFILE, profileId: 'Ann', loaded: true, refetch: () => Promise.resolve()};

export const sessionForTests = (getPerformanceItem: GetPerformanceItem): TrainingSessionValue => ({
  videoProgressPersister: new PersistentObject({key: 'videos'}),
  startTime: new Date(),
  isEditing: false,
  discardSessionData: nothing,
  endSession: nothing,
  currentSlideSharedValue: makeMutable(0),
  trackingActivityType: null,
  getPerformanceItem,
  isComplete: () => false,
  provideFeedback: nothing,
  savePausedSessionDuration: nothing,
});

/** For tests: renders a part of the player on the first slide of `set`, with cells and a session. */
export function renderInPlayer(
  set: TrainingSet,
  draw: (slide: TrainingExercise, getPerformanceItem: GetPerformanceItem) => ReactNode,
) {
  const slides = getTrainingExercisesListFromSets([set]);
  const slide = slides[0]!;
  let getItem: GetPerformanceItem = nothing;

  function Player() {
    const {getPerformanceItem} = useTrainingPerformanceItems({exercises: slides});
    const [session] = useState(() => sessionForTests(getPerformanceItem));
    getItem = getPerformanceItem;
    return (
      <TrainingSessionProvider value={session}>
        <TrainingExerciseProvider trainingExercise={slide}>{draw(slide, getPerformanceItem)}</TrainingExerciseProvider>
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
  return {
    ...view,
    /** What the cell of a slot holds; of the slide's exercise, unless told otherwise. */
    readSlot: (ref: PerformanceItemRef) =>
      getDefaultStore().get(getPerformanceItemAtom(getItem, {uniqueExerciseId: slide.uniqueExerciseId, ...ref})),
  };
}
