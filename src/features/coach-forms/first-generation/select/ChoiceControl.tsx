import {StyleSheet} from 'react-native';

import {Stack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import type {StackProps} from '@/ui/layout/Stack';

interface ChoiceGroupProps extends StackProps {
  multiple: boolean;
}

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
 * Fills the option's box behind its content. If it wrapped the content, screen readers couldn't reach the fields and
 * buttons inside.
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
