import {atom, type PrimitiveAtom} from 'jotai';
import {createContext, type ReactNode, useContext} from 'react';
import type {SharedValue} from 'react-native-reanimated';

import type {ActivityType, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import type {GetPerformanceItem} from './performanceItems';
import type {PersistentObject} from './PersistentObject';

/**
 * The field order is part of the stored key: always write them in this order. `videoUri` has no query string, because
 * the signature in it changes with every response.
 */
export interface VideoProgressKey {
  setId: string;
  videoUri: string;
}

/** Set by `useRestTimer`. */
export interface RestTimer {
  durationInSeconds: number;
  /** Timestamp in milliseconds. All countdowns use it, so they stay in sync. */
  endsAt: number;
  /** List mode only: the type of the preceding set. */
  exerciseType?: ActivityType;
  /** List mode only: this rest follows the whole set. */
  isRestAfterFormat?: boolean;
  /** The position in a series of consecutive rests, starting at 1. */
  index: number;
}

/** Provided by the player. Every card re-renders when the player does. */
export interface TrainingSessionValue {
  /** Last position of each video, in milliseconds. */
  videoProgressPersister: PersistentObject<VideoProgressKey, number>;
  /** When the player was opened. */
  startTime: Date;
  /** Whether a logged workout is being corrected. */
  isEditing: boolean;
  /** Clears the stored progress. Undefined while the workout is being saved. */
  discardSessionData?: () => void;
  /** Opens the feedback form, which saves the workout. */
  endSession: () => void;
  currentSlideSharedValue: SharedValue<number>;
  trackingActivityType: TrackingActivityType | null | undefined;
  getPerformanceItem: GetPerformanceItem;
  isComplete: () => boolean;
  /** Opens the form for feedback about the player. */
  provideFeedback: () => void;
  /** Adds the current visit to the total duration. Later updates are ignored. */
  savePausedSessionDuration: (pausedMs?: number) => void;
}

export interface TrainingSessionContext extends TrainingSessionValue {
  /** The round or drop last visible on each set's slide, by `setIndex`. */
  roundIndexMap: Map<number, number>;
  restTimerAtom: PrimitiveAtom<RestTimer | null>;
  isSoundMutedAtom: PrimitiveAtom<boolean>;
  isAutoPlayingAtom: PrimitiveAtom<boolean>;
}

// Global, because the circuit screen and the slides beneath it share them.
const isSoundMutedAtom = atomWithKeyValueStorage('trainingSessionMuted', true);
const isAutoPlayingAtom = atomWithKeyValueStorage('trainingSessionAutoPlaying', true);

const Context = createContext<TrainingSessionContext | null>(null);

interface TrainingSessionProviderProps {
  value: TrainingSessionValue;
  children: ReactNode;
}

/** Each provider has its own rest timer and round positions. */
export function TrainingSessionProvider({value, children}: TrainingSessionProviderProps) {
  const providerState = useConst(() => ({
    roundIndexMap: new Map<number, number>(),
    restTimerAtom: atom<RestTimer | null>(null),
    isSoundMutedAtom,
    isAutoPlayingAtom,
  }));
  return <Context value={{...value, ...providerState}}>{children}</Context>;
}

export function useTrainingSessionContext() {
  const context = useContext(Context);
  if (!context) throw new Error('useTrainingSessionContext must be used within a TrainingSessionProvider');
  return context;
}

/** For components that are also used outside the player, such as in the workout history. */
export const useOptionalTrainingSessionContext = () => useContext(Context);
