/*
 * Draws a round button with an icon in the middle and dims it while pressed. The label isn't
 * visible: it's only passed to the accessibility props, so screen readers and tests find the
 * button by it.
 */
import type {ReactElement} from 'react';

import {Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import type {ColorToken} from '@/ui/theme/tokens';

interface GPSActivityActionButtonProps {
  icon: ReactElement;
  bgColor: ColorToken;
  label: string;
  onPress: () => void;
}

/** Large, so that it's easy to hit while running. */
export const GPSActivityActionButton = ({icon, bgColor, label, onPress}: GPSActivityActionButtonProps) => (
  <Stack
    w={96}
    h={96}
    br={48}
    bg={bgColor}
    ai="center"
    jc="center"
    pressStyle={{opacity: 0.8}}
    onPress={onPress}
    {...getAccessibilityProps('button', label)}
  >
    {icon}
  </Stack>
);
