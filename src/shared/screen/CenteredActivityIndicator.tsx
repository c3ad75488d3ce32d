/*
 * Centres the platform's spinner in the space it is given and gives it an accessible name. The
 * caller's props come after the layout defaults, so a fixed-height row can pass `f={0}` to stop it
 * from growing.
 */
import {ActivityIndicator} from 'react-native';

import {Stack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import type {StackProps} from '@/ui/layout/Stack';
import {resolveColor} from '@/ui/theme/styleProps';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

interface CenteredActivityIndicatorProps extends Omit<StackProps, 'children'> {
  size?: 'sm' | 'lg';
  /** A token or a colour. */
  color?: string;
}

export function CenteredActivityIndicator({
  size = 'sm',
  color = '$textSecondary',
  ...props
}: CenteredActivityIndicatorProps) {
  // The native spinner doesn't know theme tokens, so the colour is resolved before it is passed
  // on.
  const colors = useColors();
  return (
    <Stack f={1} ai="center" jc="center" {...props}>
      <ActivityIndicator
        aria-label={getAccessibleName('progress')}
        size={size === 'lg' ? 'large' : 'small'}
        color={resolveColor(color, colors)}
      />
    </Stack>
  );
}
