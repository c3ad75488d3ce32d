import {Text, XStack} from '@/ui';

import {RichNutrientIcon} from '../../images/mealIcons';

/* oxlint-disable vexia/no-raw-colors -- the badge is shown on an image and looks the same for every brand */
const GREEN = '#72c293';
const WHITE = '#fff';
/* oxlint-enable vexia/no-raw-colors */

export const MealDetailsScreenRichNutrientBadge = ({nutrient}: {nutrient: string}) => (
  <XStack ai="center" gap={5} px={10} py={5} br={5} overflow="hidden" bg={GREEN}>
    <RichNutrientIcon size={14} color={WHITE} />
    <Text variant="subtitle2Bold" color={WHITE}>
      {nutrient}
    </Text>
  </XStack>
);
