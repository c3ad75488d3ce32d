import {Text, YStack} from '@/ui';

interface MealDetailsNoteProps {
  title: string;
  description: string;
}

/** A block of text under its title: a meal's instructions, a recipe's note. */
export const MealDetailsNote = ({title, description}: MealDetailsNoteProps) => (
  <YStack gap="$16">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    <Text>{description}</Text>
  </YStack>
);
