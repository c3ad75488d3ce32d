import {Text, XStack} from '@/ui';

import {RichNutrientIcon} from '../../pictures/mealIcons';

/* oxlint-disable vexia/no-raw-colors -- the badge lies on a picture, and is the same on every brand */
const GREEN = '#72c293';
const WHITE = '#fff';
/* oxlint-enable vexia/no-raw-colors */

/** Says over the meal's picture what it is rich in. */
export const MealDetailsScreenRichNutrientBadge = ({nutrient}: {nutrient: string}) => (
  <XStack ai="center" gap={5} px={10} py={5} br={5} overflow="hidden" bg={GREEN}>
    <RichNutrientIcon size={14} color={WHITE} />
    <Text variant="subtitle2Bold" color={WHITE}>
      {nutrient}
    </Text>
  </XStack>
);
