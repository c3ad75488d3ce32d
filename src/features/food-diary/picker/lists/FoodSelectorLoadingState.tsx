/*
 * Draws ten placeholder rows once the delay has passed and nothing before. useFoodSearch uses the
 * same delay before it drops the previous results.
 */
import {useDelay} from '@/core/react/useDelay';
import {ListItem, YStack} from '@/ui';

/** Don't flash the skeleton on fast responses. */
export const SKELETON_DELAY_MS = 200;

const ROWS = Array.from({length: 10}, (_, index) => index);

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
