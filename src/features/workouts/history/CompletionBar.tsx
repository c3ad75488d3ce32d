/*
 * Draws a horizontal bar filled to the given percentage in the coach's highlight colour, clipped
 * at its rounded edges.
 */
import {YStack} from '@/ui';
import {useCoachTheme} from '@/ui/legacy';

export function CompletionBar({completionPct}: {completionPct: number}) {
  const {primaryHighlight} = useCoachTheme().colors;
  return (
    <YStack h={8} br={2} ov="hidden" bg="$progressBackground">
      <YStack h={8} w={`${completionPct}%`} bg={primaryHighlight} />
    </YStack>
  );
}
