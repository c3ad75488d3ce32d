import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useRef} from 'react';
import {useForm} from 'react-hook-form';
import type {z} from 'zod';

import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView, StatusBar} from '@/shared/screen';
import {FooterButton, Form, YStack} from '@/ui';

import {getQuickAddSchema, pickQuickAddedFood} from '../foods/quickAdd';

const LONGEST_NAME = 64;

/** A food that is in no list: by its name and what is in it. */
export function QuickAddScreen() {
  const {onAddFood, defaultValues = {}, submitButtonText, isNameLocked = false} = useParams('QuickAddScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const schema = useMemo(() => getQuickAddSchema(t), [t]);
  const {name = '', calories = '', fat = '', carbs = '', protein = ''} = defaultValues;
  const methods = useForm({
    resolver: zodResolver(schema),
    mode: 'onChange',
    defaultValues: {name, calories, fat, carbs, protein},
  });
  const isAdded = useRef(false);

  const add = (values: z.output<typeof schema>) => {
    if (isAdded.current) return;
    isAdded.current = true;
    onAddFood(...pickQuickAddedFood(values));
    navigation.goBack();
  };

  const number = {inputMode: 'decimal', endAdornmentAsValue: true} as const;
  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style={IS_ANDROID ? 'dark' : 'light'} />
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled">
        <Form methods={methods}>
          <YStack px="$16" pt="$16" pb={128} gap="$16">
            <Form.Input
              name="name"
              label={t('food_diary.name')}
              maxInputLength={LONGEST_NAME}
              isDisabled={isNameLocked}
            />
            <Form.Input {...number} name="calories" label={t('food_diary.calories')} endAdornment="kcal" />
            <Form.Input {...number} name="fat" label={t('food_diary.total_fat')} endAdornment="g" />
            <Form.Input {...number} name="carbs" label={t('food_diary.total_carbohydrate')} endAdornment="g" />
            <Form.Input {...number} name="protein" label={t('food_diary.protein')} endAdornment="g" />
          </YStack>
        </Form>
      </KeyboardAvoidingScrollView>
      <FooterButton
        text={submitButtonText ?? t('common.add')}
        disabled={!methods.formState.isValid}
        onPress={() => void methods.handleSubmit(add)()}
      />
    </YStack>
  );
}
