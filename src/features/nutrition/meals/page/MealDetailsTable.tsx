/*
 * Lists pairs of label and value in rows with alternating backgrounds, beginning with a striped
 * one. The rows are also exported for use on their own, where the caller decides about the stripe.
 */
import {Text, XStack, YStack} from '@/ui';

interface MealDetailsTableProps {
  rows: readonly {label: string; value: string}[];
}

export const MealDetailsTable = ({rows}: MealDetailsTableProps) => (
  <YStack>
    {rows.map((row, index) => (
      // A recipe may contain an ingredient twice, so labels can't be keys.
      <MealDetailsTableRow key={index} {...row} striped={index % 2 === 0} />
    ))}
  </YStack>
);

interface MealDetailsTableRowProps {
  label: string;
  value: string;
  striped: boolean;
}

/**
 * `accessible` joins both texts into one element for screen readers. The label takes half of the
 * width, and the value is aligned to the right edge.
 */
export const MealDetailsTableRow = ({label, value, striped}: MealDetailsTableRowProps) => (
  <XStack
    accessible
    jc="space-between"
    gap="$8"
    px="$16"
    py="$8"
    br="$8"
    bg={striped ? '$surfaceTertiary' : '$surfacePrimary'}
  >
    <Text width="50%">{label}</Text>
    <Text fs={1} ta="right">
      {value}
    </Text>
  </XStack>
);
