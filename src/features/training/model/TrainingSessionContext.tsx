import {atom, type PrimitiveAtom} from 'jotai';
import {createContext, type ReactNode, useContext} from 'react';
import type {SharedValue} from 'react-native-reanimated';

import type {ActivityType, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import type {GetPerformanceItem} from './performanceItems';
import type {PersistentObject} from './PersistentObject';

/**
 * Of a set exercise's video. The fields' order is part of the stored key: write them in this one. The address comes without its
 * signature, which the server makes anew each time.
 */
export interface VideoProgressKey {
  setId: string;
  videoUri: string;
}

/** A rest that is running. `useRestTimer` writes it. */
export interface RestTimer {
  durationInSeconds: number;
  /** The moment at which it is over, in milliseconds since 1970: whoever draws the rest counts down to the same one. */
  endsAt: number;
  /** List mode only: the kind of the set before it. */
  exerciseType?: ActivityType;
  /** List mode only: the whole set is over. */
  isRestAfterFormat?: boolean;
  /** Counts the rests, from 1: a new one draws a new overlay. */
  index: number;
}

/** What the screen that plays a session gives. Each time that it draws itself anew, every card does. */
export interface TrainingSessionValue {
  /** Where each video was left, in milliseconds. */
  videoProgressPersister: PersistentObject<VideoProgressKey, number>;
  /** When the player was opened. */
  startTime: Date;
  /** A logged workout is being corrected: nothing is kept on the phone. */
  isEditing: boolean;
  /** Clears the session's progress on the phone. Missing while the workout is being saved. */
  discardSessionData?: () => void;
  /** Leads to the ratings, and from there to the server. */
  endSession: () => void;
  currentSlideSharedValue: SharedValue<number>;
  trackingActivityType: TrackingActivityType | null | undefined;
  getPerformanceItem: GetPerformanceItem;
  /** Whether every set of the session is done at this moment. */
  isComplete: () => boolean;
  /** Opens the form for opinions about the player. */
  provideFeedback: () => void;
  /** Adds this visit to the time played. Nothing may add to it afterwards: `closeSessionMetadata`. */
  savePausedSessionDuration: (pausedMs?: number) => void;
}

export interface TrainingSessionContext extends TrainingSessionValue {
  /** Which round or drop each set's slide showed last, by `setIndex`. */
  roundIndexMap: Map<number, number>;
  restTimerAtom: PrimitiveAtom<RestTimer | null>;
  isSoundMutedAtom: PrimitiveAtom<boolean>;
  isAutoPlayingAtom: PrimitiveAtom<boolean>;
}

// One cell each for the whole app: the circuit's screen and the slides beneath it must agree.
const isSoundMutedAtom = atomWithKeyValueStorage('trainingSessionMuted', true);
const isAutoPlayingAtom = atomWithKeyValueStorage('trainingSessionAutoPlaying', true);

const Context = createContext<TrainingSessionContext | null>(null);

interface TrainingSessionProviderProps {
  value: TrainingSessionValue;
  children: ReactNode;
}

/** Shares a session under way with all that shows it. Each provider has rests and pages of its own. */
export function TrainingSessionProvider({value, children}: TrainingSessionProviderProps) {
  const own = useConst(() => ({
    roundIndexMap: new Map<number, number>(),
    restTimerAtom: atom<RestTimer | null>(null),
    isSoundMutedAtom,
    isAutoPlayingAtom,
  }));
  return <Context value={{...value, ...own}}>{children}</Context>;
}

export function useTrainingSessionContext() {
  const context = useContext(Context);
  if (!context) throw new Error('useTrainingSessionContext must be used within a TrainingSessionProvider');
  return context;
}

/** For what is also shown outside a session under way, as in the log of an old one. */
export const useOptionalTrainingSessionContext = () => useContext(Context);
