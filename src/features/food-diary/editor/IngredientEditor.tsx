/*
 * Lets the user change the amount and unit of one food, with its nutrition shown below, and hands
 * the result to the caller. The form hook holds the item being edited and the text of the amount
 * field, and reports an error for an amount it doesn't accept. Saving is possible only without
 * such an error, and only once.
 */
import {useNavigation} from '@react-navigation/native';
import {useRef} from 'react';

import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import type {IngredientEditorItem} from '@/shared/nutrition';
import {Input, Select, Stack, Text, XStack, YStack} from '@/ui';

import {getUnitLabel, getUnits, roundItem} from './amountRules';
import {IngredientEditorNutrition} from './IngredientEditorNutrition';
import {useIngredientEditorForm} from './useIngredientEditorForm';

export interface IngredientEditorProps {
  submitButtonText: string;
  initialValues: IngredientEditorItem;
  /** Shows the weight of one unit. */
  showGrams: boolean;
  /**
   * Receives the rounded item, before the editor's screen closes.
   */
  onSave: (item: IngredientEditorItem) => void;
}

/** Calls `onSave` and closes its screen. */
export function IngredientEditor({submitButtonText, initialValues, showGrams, onSave}: IngredientEditorProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {start, item, amountText, amountError, changeAmount, changeUnit} = useIngredientEditorForm(initialValues);
  // A ref, because a second press can come before the next render and would still see an old state
  // value.
  const isSaved = useRef(false);

  // The choices come from the starting item, while the labels follow the current amount. Without
  // showGrams the unit size is left out, so the label function has no weight to show.
  const units = getUnits(start).map(unit => ({
    value: unit,
    label: getUnitLabel(unit, item.amount, showGrams ? start : {...start, unitSize: undefined}, t),
  }));

  const save = () => {
    // The keyboard's submit key also calls this and isn't stopped by the disabled button, so the
    // error is checked again here.
    if (amountError || isSaved.current) return;
    isSaved.current = true;
    onSave(roundItem(item));
    navigation.goBack();
  };

  return (
    <FormPage gap="$32" submitLabel={submitButtonText} disabled={Boolean(amountError)} onSubmit={save}>
      <YStack gap="$12">
        <Text variant="headline" accessibilityRole="header">
          {t('food_diary.serving_size')}
        </Text>
        <XStack gap="$8" ai="flex-start">
          <Stack f={1}>
            <Input
              autoFocus
              selectTextOnFocus
              accessibilityLabel={t('food_diary.serving_size')}
              inputMode="decimal"
              value={amountText}
              errorMessage={amountError}
              onChangeText={changeAmount}
              onSubmitEditing={save}
            />
          </Stack>
          <Stack f={2}>
            <Select
              accessibilityLabel={t('food_diary.select_unit')}
              listHeader={t('food_diary.select_unit')}
              options={units}
              value={item.unitLabel}
              onChange={changeUnit}
            />
          </Stack>
        </XStack>
      </YStack>
      <IngredientEditorNutrition item={item} />
    </FormPage>
  );
}
