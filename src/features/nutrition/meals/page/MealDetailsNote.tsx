/*
 * Shows a paragraph below a title that screen readers announce as a header.
 */
import {Text, YStack} from '@/ui';

interface MealDetailsNoteProps {
  title: string;
  description: string;
}

export const MealDetailsNote = ({title, description}: MealDetailsNoteProps) => (
  <YStack gap="$16">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    <Text>{description}</Text>
  </YStack>
);
