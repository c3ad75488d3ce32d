import {StyleSheet} from 'react-native';

import {Stack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import type {StackProps} from '@/ui/layout/Stack';

interface ChoiceGroupProps extends StackProps {
  multiple: boolean;
}

/** Holds the options of one choice. */
export function ChoiceGroup({multiple, ...props}: ChoiceGroupProps) {
  const arrowKeys = useArrowKeys('radio');
  return <Stack {...arrowKeys} role={multiple ? undefined : 'radiogroup'} w="100%" {...props} />;
}

interface ChoiceControlProps extends StackProps {
  multiple: boolean;
  isSelected: boolean;
  label: string;
}

/**
 * The control of an option. It fills the option's box from below: around the content it would keep screen readers from the
 * fields and buttons in there.
 */
export const ChoiceControl = ({multiple, isSelected, label, ...props}: ChoiceControlProps) => (
  <Stack
    {...activateOnSpace}
    role={multiple ? 'checkbox' : 'radio'}
    aria-checked={isSelected}
    aria-label={label}
    style={StyleSheet.absoluteFill}
    {...props}
  />
);
