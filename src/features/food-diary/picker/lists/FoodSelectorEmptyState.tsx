/*
 * Centers an illustration, a title, a subtitle and an optional button in a column. The recents
 * list passes it to FoodList, which shows it when loading has ended with neither foods nor an
 * error.
 */
import type {ReactNode} from 'react';

import {Text, YStack} from '@/ui';
import {PaperPlaneIllustration} from '@/ui/illustrations/PaperPlaneIllustration';

interface FoodSelectorEmptyStateProps {
  title: string;
  subtitle: string;
  button?: ReactNode;
}

/** Placed at the top, where neither the keyboard nor the sheet covers it. */
export function FoodSelectorEmptyState({title, subtitle, button}: FoodSelectorEmptyStateProps) {
  return (
    <YStack ai="center" px="$32" pt={40} gap="$24">
      <PaperPlaneIllustration />
      <YStack ai="center" gap="$4">
        <Text variant="headline" ta="center">
          {title}
        </Text>
        <Text variant="subtitle1" color="$textSecondary" ta="center">
          {subtitle}
        </Text>
      </YStack>
      {button}
    </YStack>
  );
}
