/*
 * Tells the client that there are no meals to show, and offers a reload through the parent's
 * callback and a way to contact support.
 */
import {useMobileTranslation} from '@/i18n';
import {ContactSupportButton} from '@/shared/errors';
import {Button, Text, YStack} from '@/ui';
import {MealErrorIllustration} from '@/ui/illustrations/MealErrorIllustration';

/** A group without meals is a mistake in the coach's plan. */
export function MealScreenEmptyState({onPressRefetch}: {onPressRefetch: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.meals_screen'});
  // The body of the support email is a fixed English text, unlike the translated texts around it.
  return (
    <YStack f={1} ai="center" jc="center" gap="$16" px="$32">
      <MealErrorIllustration />
      <YStack gap="$4">
        <Text variant="title2" ta="center">
          {t('meals_title')}
        </Text>
        <Text color="$textSecondary" ta="center">
          {t('meals_body')}
        </Text>
      </YStack>
      <Button size="md" text={t('meals_button')} onPress={onPressRefetch} />
      <ContactSupportButton emailBody="Something went wrong loading my meals" />
    </YStack>
  );
}
