import {useDelay} from '@/core/react/useDelay';
import {Skeleton} from '@/ui';

/** Don't flash the skeleton on fast responses. */
const SKELETON_DELAY_MS = 300;
const HEIGHTS = [112, 72, 224, 112, 184];

/** Has no buttons, because the layout will change once the widgets load. */
export function WidgetsSkeleton() {
  const isSlow = useDelay(SKELETON_DELAY_MS, true);
  return isSlow && HEIGHTS.map((height, index) => <Skeleton key={index} mx="$16" height={height} borderRadius="$16" />);
}
