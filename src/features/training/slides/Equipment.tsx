/*
 * Shows an exercise's equipment as a titled row of chips that wraps onto further lines.
 */
import type {ExerciseEquipment} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Chip, Text, XStack, YStack} from '@/ui';

/**
 * Each item serves as React key and as part of a translation key, so the list must be free of
 * duplicates and nulls.
 */
export function Equipment({equipment}: {equipment: readonly ExerciseEquipment[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <YStack gap="$8">
      <Text variant="subtitle2Bold" color="$textInvertPrimary">
        {t('equipment')}
      </Text>
      <XStack gap="$4" flexWrap="wrap">
        {equipment.map(item => (
          <Chip key={item} colorVariant="dark" text={t(`exercise_equipment.${item}`)} />
        ))}
      </XStack>
    </YStack>
  );
}
