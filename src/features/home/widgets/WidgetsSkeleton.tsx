import {useDelay} from '@/core/react/useDelay';
import {Skeleton} from '@/ui';

/** Mostly everything is there by then. */
const PATIENCE_MS = 300;
const HEIGHTS = [112, 72, 224, 112, 184];

/** Stands for widgets that are on their way. Nothing in it looks as if it could be pressed: it will move. */
export function WidgetsSkeleton() {
  const isSlow = useDelay(PATIENCE_MS, true);
  return isSlow && HEIGHTS.map((height, place) => <Skeleton key={place} mx="$16" height={height} borderRadius="$16" />);
}
