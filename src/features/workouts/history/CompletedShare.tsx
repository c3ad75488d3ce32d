import {YStack} from '@/ui';
import {useCoachTheme} from '@/ui/legacy';

/** How much of a workout was done, as a bar in the coach's colour. The figure stands beside it. */
export function CompletedShare({completionPct}: {completionPct: number}) {
  const {primaryHighlight} = useCoachTheme().colors;
  return (
    <YStack h={8} br={2} ov="hidden" bg="$progressBackground">
      <YStack h={8} w={`${completionPct}%`} bg={primaryHighlight} />
    </YStack>
  );
}
