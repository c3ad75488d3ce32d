import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, Input, YStack} from '@/ui';
import {useButtonDistance} from '@/ui/inputs/useButtonDistance';

import {ClientRecipeFormScreenImage} from './ClientRecipeFormScreenImage';
import {ClientRecipeFormScreenIngredients} from './ClientRecipeFormScreenIngredients';
import {useCreateRecipeForm} from './useCreateRecipeForm';

const LONGEST_NAME = 64;

/** Writes a new recipe, or changes one. */
export function ClientRecipeFormScreen() {
  const {recipe} = useParams('ClientRecipeFormScreen') ?? {};
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const buttonDistance = useButtonDistance();
  const form = useCreateRecipeForm(recipe);
  const {values, change, isSaving} = form;
  const {name, description, items, photoUri} = values;
  const [wasNameTyped, setWasNameTyped] = useState(false);
  const saveLabel = t(recipe ? 'client_recipes.update' : 'common.create');

  return (
    <YStack f={1} bg="$surfacePrimary">
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <YStack px="$16" pt="$16" pb={buttonDistance} gap="$24">
          <Input
            label={t('client_recipes.name')}
            required
            maxInputLength={LONGEST_NAME}
            value={name}
            isDisabled={isSaving}
            errorMessage={wasNameTyped && !name.trim() ? t('error.required') : undefined}
            onChangeText={text => {
              setWasNameTyped(true);
              change({name: text});
            }}
          />
          <ClientRecipeFormScreenImage
            field={form.draftKey}
            imageSource={photoUri}
            disabled={isSaving}
            onSelect={({uri}) => change({photoUri: uri})}
          />
          <ClientRecipeFormScreenIngredients
            items={items}
            disabled={!name.trim() || isSaving}
            onAddPress={() =>
              navigation.navigate('CreateRecipeAddIngredientsScreen', {
                recipeName: name,
                onIngredientsAdded: form.addRecipeItems,
              })
            }
            onItemDelete={form.deleteRecipeItem}
            onItemUpdate={form.updateRecipeItem}
          />
          <Input
            label={t('client_recipes.notes')}
            multiline
            placeholder={t('client_recipes.notes_placeholder')}
            value={description}
            isDisabled={isSaving}
            onChangeText={text => change({description: text})}
          />
          <Button
            colorVariant="positive"
            text={isSaving ? t('client_recipes.saving') : saveLabel}
            disabled={!form.canSave || isSaving}
            onPress={form.save}
          />
        </YStack>
      </KeyboardAvoidingScrollView>
    </YStack>
  );
}
