/*
 * Turns typed nutrition values into a food and hands it to the caller's onAddFood before going
 * back. The form is validated on change against a translated schema, and the submit button stays
 * disabled until it is valid. Default values from the route let the same screen edit an existing
 * food, whose name can be locked.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useRef} from 'react';
import {useForm} from 'react-hook-form';
import type {z} from 'zod';

import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {FormPage, useFocusOnOpen} from '@/shared/form';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Form} from '@/ui';

import {getQuickAddSchema, pickQuickAddedFood} from '../foods/quickAdd';

const MAX_NAME_LENGTH = 64;

/**
 * The order is also the order in which the keyboard's next key moves through the fields.
 */
const NUMBERS = [
  {field: 'calories', label: 'food_diary.calories', unit: 'kcal'},
  {field: 'fat', label: 'food_diary.total_fat', unit: 'g'},
  {field: 'carbs', label: 'food_diary.total_carbohydrate', unit: 'g'},
  {field: 'protein', label: 'food_diary.protein', unit: 'g'},
] as const;

/** For foods that no list contains: the user enters name and nutrition. */
export function QuickAddScreen() {
  const {onAddFood, defaultValues = {}, submitButtonText, isNameLocked = false} = useParams('QuickAddScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const schema = useMemo(() => getQuickAddSchema(t), [t]);
  // Missing values become empty strings, which gives the inputs and isDirty a defined value to
  // start from.
  const {name = '', calories = '', fat = '', carbs = '', protein = ''} = defaultValues;
  const methods = useForm({
    resolver: zodResolver(schema),
    mode: 'onChange',
    defaultValues: {name, calories, fat, carbs, protein},
  });
  // A ref, because a second submit can arrive before React renders again; add then returns early.
  // It is set before goBack, so the discard prompt can already see that the form is done.
  const isAdded = useRef(false);
  useConfirmDiscard(methods.formState.isDirty, {isDone: isAdded});

  const add = (values: z.output<typeof schema>) => {
    if (isAdded.current) return;
    isAdded.current = true;
    onAddFood(...pickQuickAddedFood(values));
    navigation.goBack();
  };

  const submit = () => void methods.handleSubmit(add)();

  const {setFocus} = methods;
  // With a name given, typing starts at the calories.
  useFocusOnOpen(setFocus, name ? 'calories' : 'name');

  return (
    <Form methods={methods}>
      <FormPage
        submitLabel={submitButtonText ?? t('common.add')}
        disabled={!methods.formState.isValid}
        onSubmit={submit}
      >
        <StatusBar style={IS_ANDROID ? 'dark' : 'light'} />
        <Form.Input
          name="name"
          label={t('food_diary.name')}
          maxInputLength={MAX_NAME_LENGTH}
          isDisabled={isNameLocked}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => setFocus('calories')}
        />
        {NUMBERS.map(({field, label, unit}, index) => {
          // Undefined behind protein, the last field, whose return key therefore submits the form.
          const next = NUMBERS[index + 1]?.field;
          return (
            <Form.Input
              key={field}
              name={field}
              label={t(label)}
              inputMode="decimal"
              endAdornment={unit}
              endAdornmentAsValue
              selectTextOnFocus
              returnKeyType={next ? 'next' : 'done'}
              submitBehavior={next ? 'submit' : 'blurAndSubmit'}
              onSubmitEditing={next ? () => setFocus(next) : submit}
            />
          );
        })}
      </FormPage>
    </Form>
  );
}
