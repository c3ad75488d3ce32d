import {startTransition, useOptimistic, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {Checkbox, Stack} from '@/ui';
import {activateOnSpace} from '@/ui/controls/keyboard';
import {lightImpact} from '@/ui/controls/lightImpact';

import {GuidedTourCheckboxIndicator} from './GuidedTourCheckboxIndicator';

/** A second tap this soon is accidental and would uncheck the box. */
const DOUBLE_TAP_MS = 500;

interface SetCheckboxProps {
  isCompleted: boolean;
  label: string;
  width: number;
  /** Must store the change synchronously. */
  onChange: (isChecked: boolean) => void;
}

/** Shows the change immediately, even on slow phones. Everything else re-renders afterwards. */
export function SetCheckbox({isCompleted, label, width, onChange}: SetCheckboxProps) {
  const [isChecked, showChecked] = useOptimistic(isCompleted);
  const checkedAt = useRef(-DOUBLE_TAP_MS);
  const press = () => {
    if (Date.now() - checkedAt.current < DOUBLE_TAP_MS) return;
    if (!isChecked) checkedAt.current = Date.now();
    lightImpact();
    startTransition(() => {
      showChecked(!isChecked);
      onChange(!isChecked);
    });
  };
  // Wet fingers miss small targets, so the whole area is the control and the box is decorative.
  return (
    <Stack
      {...activateOnSpace}
      accessible
      role="checkbox"
      aria-checked={isChecked}
      aria-label={label}
      alignSelf="stretch"
      width={width}
      borderRadius="$16"
      outlineOffset={-4}
      onPress={press}
    >
      <View aria-hidden pointerEvents="none" style={styles.box}>
        <GuidedTourCheckboxIndicator>
          <Checkbox checkState={isChecked} />
        </GuidedTourCheckboxIndicator>
      </View>
    </Stack>
  );
}

const styles = StyleSheet.create({
  // Positioned absolutely: the box moves when checked, which would trigger a layout of the whole session.
  box: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
});
