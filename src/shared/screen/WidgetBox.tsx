/*
 * Draws a white, rounded card with a faint shadow; passed props override these defaults.
 */
import {transparentize} from 'color2k';

import {Stack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

const SHADOW = `0px 4px 8px ${transparentize('black', 0.92)}`;

export function WidgetBox(props: StackProps) {
  return <Stack bg="$white" br="$8" p="$12" boxShadow={SHADOW} {...props} />;
}
