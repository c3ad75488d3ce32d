/*
 * Renders small square step buttons. A shared base picks the background and hands the matching
 * icon colour to a render function, so both follow `disabled` together.
 */
import type {ReactNode} from 'react';

import {Icon} from '../icons/Icon';
import {Square, type StackProps} from '../layout/Stack';

interface AddSubtractBaseProps extends Omit<StackProps, 'children'> {
  icon: (color: '$textPrimary' | '$textTertiary') => ReactNode;
}

/**
 * `props` come last, so callers can override the size, hit area or background.
 */
export function AddSubtractBase({icon, disabled = false, ...props}: AddSubtractBaseProps) {
  return (
    <Square
      size={24}
      accessibilityRole="button"
      borderRadius="$8"
      hitSlop={12}
      backgroundColor={disabled ? '$surfaceSecondary' : '$surfaceTertiary'}
      pressStyle={{backgroundColor: '$buttonSecondaryPressed'}}
      disabled={disabled}
      {...props}
    >
      {icon(disabled ? '$textTertiary' : '$textPrimary')}
    </Square>
  );
}

type StepButtonProps = Omit<AddSubtractBaseProps, 'icon'>;

/**
 * The label can be overridden by `props`, but the icon can't, because it is set after them.
 */
export function Add(props: StepButtonProps) {
  return <AddSubtractBase aria-label="+" {...props} icon={color => <Icon name="AddIcon" size="$12" color={color} />} />;
}

export function Subtract(props: StepButtonProps) {
  return (
    <AddSubtractBase aria-label="−" {...props} icon={color => <Icon name="SubtractIcon" size="$12" color={color} />} />
  );
}
