/*
 * Takes the first state from the value directly, then a reaction on the UI thread hands later
 * values to React's thread.
 */
import {useState} from 'react';
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

/** Mirrors a shared value in React state. */
export function useSharedValueState<Value>(value: SharedValue<Value>) {
  const [state, setState] = useState(() => value.get());
  useAnimatedReaction(
    () => value.get(),
    current => scheduleOnRN(setState, current),
    [value],
  );
  return state;
}
