/*
 * Shows the meal's comment in italics under a heading, without its final full stop, and renders
 * nothing if the comment is null, undefined or empty.
 */
import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';

import {trimNote} from './instructions';

export function MealDetailsScreenNote({comment}: {comment?: string | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  if (!comment) return null;
  return (
    <YStack gap={10}>
      <Text variant="title2" accessibilityRole="header">
        {t('note')}
      </Text>
      <Text fontSize={16} lineHeight={20} style={{fontStyle: 'italic'}}>
        {trimNote(comment)}
      </Text>
    </YStack>
  );
}
