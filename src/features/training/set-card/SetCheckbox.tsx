import {startTransition, useOptimistic, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {Checkbox, Stack} from '@/ui';
import {activateOnSpace} from '@/ui/controls/keyboard';
import {lightImpact} from '@/ui/controls/lightImpact';

import {GuidedTourCheckboxIndicator} from './GuidedTourCheckboxIndicator';

/** How long after a tick its twin may come: nervous fingers press twice, and the second press would take the tick back. */
const TWIN_MS = 500;

interface TickProps {
  isCompleted: boolean;
  label: string;
  width: number;
  /** Stores the tick, or takes it back, before it returns. */
  onChange: (isTicked: boolean) => void;
}

/** The box that ticks a slot. Answers a press at once, also on a slow phone: all that follows from it is drawn after the tick. */
export function SetCheckbox({isCompleted, label, width, onChange}: TickProps) {
  const [isTicked, showTick] = useOptimistic(isCompleted);
  const tickedAt = useRef(-TWIN_MS);
  const press = () => {
    if (Date.now() - tickedAt.current < TWIN_MS) return;
    if (!isTicked) tickedAt.current = Date.now();
    lightImpact();
    startTransition(() => {
      showTick(!isTicked);
      onChange(!isTicked);
    });
  };
  // Wet fingers may miss the box itself: all around it is the control, and the box its picture.
  return (
    <Stack
      {...activateOnSpace}
      accessible
      role="checkbox"
      aria-checked={isTicked}
      aria-label={label}
      alignSelf="stretch"
      width={width}
      borderRadius="$16"
      outlineOffset={-4}
      onPress={press}
    >
      <View aria-hidden pointerEvents="none" style={styles.box}>
        <GuidedTourCheckboxIndicator>
          <Checkbox checkState={isTicked} />
        </GuidedTourCheckboxIndicator>
      </View>
    </Stack>
  );
}

const styles = StyleSheet.create({
  // Out of the flow: the box moves when it is ticked, which must not have the whole session laid out again.
  box: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
});
