/*
 * Shows one chip each for meal plan and workout plan reviews, so that a coach can choose which
 * count as follow-ups. The selection belongs to the parent: a press only reports the review type
 * through onPressFollowUp, and the chips change when new selectedFollowUps arrive.
 */
import {FollowUpTypes} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {XStack, YStack} from '@/ui';
import {B1, Palette} from '@/ui/messenger';

import {ClientTag} from './ClientTag';

interface FollowUpFiltersProps {
  selectedFollowUps: {meals: boolean; workouts: boolean};
  onPressFollowUp: (value: FollowUpTypes) => void;
}

export function FollowUpFilters({selectedFollowUps, onPressFollowUp}: FollowUpFiltersProps) {
  const {t} = useMessengerTranslation();
  // Links the two flags to the enum values that are reported: pressing the chip driven by `meals`
  // sends MealPlanReview. ClientTag expects a name and a short name, so the label serves as both.
  const options = [
    {label: t('info.meal_plan'), type: FollowUpTypes.MealPlanReview, isSelected: selectedFollowUps.meals},
    {label: t('info.workout_plan'), type: FollowUpTypes.WorkoutPlanReview, isSelected: selectedFollowUps.workouts},
  ];
  return (
    <YStack gap="$8">
      <B1 text={t('client_list.include')} fontWeight="bold" />
      <XStack flexWrap="wrap" gap="$8">
        {options.map(({label, type, isSelected}) => (
          <ClientTag
            key={type}
            tag={{name: label, shortName: label, color: Palette.purple}}
            isSelected={isSelected}
            onPress={() => onPressFollowUp(type)}
          />
        ))}
      </XStack>
    </YStack>
  );
}
