import {useDelay} from '@/core/react/useDelay';
import {ListItem, YStack} from '@/ui';

/** Most answers come sooner, and rows that only flash look slower than none. */
export const SKELETON_DELAY_MS = 200;

const ROWS = Array.from({length: 10}, (_, index) => index);

/** Stands for foods that are awaited. */
export function FoodSelectorLoadingState() {
  const isSlow = useDelay(SKELETON_DELAY_MS, true);
  if (!isSlow) return null;
  return (
    <YStack gap="$4">
      {ROWS.map(row => (
        <ListItem.Loading key={row} endSkeleton="checkbox" />
      ))}
    </YStack>
  );
}
