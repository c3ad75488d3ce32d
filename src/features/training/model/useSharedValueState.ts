import {useState} from 'react';
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

/** What a value of the UI side is at this moment, for a component that draws by it. */
export function useSharedValueState<Value>(value: SharedValue<Value>) {
  const [shown, setShown] = useState(() => value.get());
  useAnimatedReaction(
    () => value.get(),
    current => scheduleOnRN(setShown, current),
    [value],
  );
  return shown;
}
