/*
 * Lays the native cast button over a faint icon in the same tint, centred in a box that callers
 * can position and style.
 */
import {NativeCastButton, useIsOnLocalNetwork} from '@/platform/casting';
import {insets} from '@/shared/media/insets';
import {Stack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {MaterialCommunityIcons} from '@/ui/legacy';

interface CastButtonProps extends Omit<StackProps, 'children'> {
  tintColor?: string;
}

/**
 * Used for both the box and the native button, so touches just outside either still count.
 */
const TOUCH_MARGIN = insets(20);

/** Hidden without a local network, as no cast devices can be found. */
export function CastButton({tintColor, ...props}: CastButtonProps) {
  const isOnLocalNetwork = useIsOnLocalNetwork();
  if (!isOnLocalNetwork) return null;
  return (
    <Stack alignItems="center" justifyContent="center" hitSlop={TOUCH_MARGIN} {...props}>
      <Stack position="absolute" opacity={0.2}>
        <MaterialCommunityIcons name="cast" size={25} color={tintColor} />
      </Stack>
      <NativeCastButton tintColor={tintColor} hitSlop={TOUCH_MARGIN} />
    </Stack>
  );
}
