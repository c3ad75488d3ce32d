import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, Input, YStack} from '@/ui';

import {ClientRecipeFormScreenImage} from './ClientRecipeFormScreenImage';
import {ClientRecipeFormScreenIngredients} from './ClientRecipeFormScreenIngredients';
import {useCreateRecipeForm} from './useCreateRecipeForm';

const LONGEST_NAME = 64;

/** Writes a new recipe, or changes one. */
export function ClientRecipeFormScreen() {
  const {recipe} = useParams('ClientRecipeFormScreen') ?? {};
  const navigation = useNavigation();
  const {bottom} = useSafeAreaInsets();
  const form = useCreateRecipeForm(recipe);
  const {values, change, isSaving} = form;
  const {name, description, items, photoUri} = values;
  const saveLabel = recipe ? 'Update' : 'Create';

  return (
    <YStack f={1} bg="$surfacePrimary">
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <YStack px="$16" pt="$16" pb={bottom + 24} gap="$24">
          <Input
            label="Name"
            required
            maxInputLength={LONGEST_NAME}
            value={name}
            isDisabled={isSaving}
            onChangeText={text => change({name: text})}
          />
          <ClientRecipeFormScreenImage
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
            label="Notes"
            multiline
            placeholder="Write any notes or recipe instructions here..."
            value={description}
            isDisabled={isSaving}
            onChangeText={text => change({description: text})}
          />
          <Button
            colorVariant="positive"
            text={isSaving ? 'Loading...' : saveLabel}
            disabled={!form.canSave || isSaving}
            onPress={form.save}
          />
        </YStack>
      </KeyboardAvoidingScrollView>
    </YStack>
  );
}
