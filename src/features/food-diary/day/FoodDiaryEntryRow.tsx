import {ActivityIndicator} from 'react-native';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {useMobileTranslation} from '@/i18n';
import {useFoodAmountTranslation} from '@/shared/nutrition';
import {Icon, ListItem} from '@/ui';

import type {UpdateEntry} from './useChangeEntries';
import {useEditEntry} from './useEditEntry';

interface FoodDiaryEntryRowProps {
  entry: DiaryEntry;
  isLast: boolean;
  onUpdate: UpdateEntry;
  onDelete: () => void;
}

/** A logged food. A press opens it with its amount, a swipe to the left leads to its deletion. */
export function FoodDiaryEntryRow({entry, isLast, onUpdate, onDelete}: FoodDiaryEntryRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {translateFoodAmount} = useFoodAmountTranslation();
  const {edit, isOpening} = useEditEntry(entry, onUpdate);
  const {name, image, amount, amountUnit} = entry;
  const kcal = entry.kcal ?? 0;
  return (
    <ListItem
      title={name ?? ''}
      subtitle={
        amount && amountUnit ? translateFoodAmount(amount, amountUnit, kcal) : t('kcal', {count: Math.round(kcal)})
      }
      startComponent={
        <ListItem.Avatar bg="$iconBackground" src={image?.thumbnailPath} icon={<Icon name="NutritionIcon" />} />
      }
      endComponent={isOpening && <ActivityIndicator />}
      isLastItem={isLast}
      onPress={edit}
      onDelete={onDelete}
    />
  );
}
