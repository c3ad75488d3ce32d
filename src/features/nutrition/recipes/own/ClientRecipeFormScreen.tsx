/*
 * Creates a recipe, or edits the one given in the route parameters. The form hook owns the values,
 * the photo, the draft and the saving; this screen connects them to the inputs, the media picker
 * and the ingredient picker. Ingredients come back through a callback in the picker's route
 * parameters and are added to the form, while changes to listed ones are made by their index.
 */
import {useNavigation} from '@react-navigation/native';
import {useWatch} from 'react-hook-form';

import {useMobileTranslation} from '@/i18n';
import {useMediaPicker} from '@/shared/media';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, FieldLock, Form, MediaUpload, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {ClientRecipeFormScreenIngredients} from './ClientRecipeFormScreenIngredients';
import {useCreateRecipeForm} from './useCreateRecipeForm';

const MAX_NAME_LENGTH = 64;

export function ClientRecipeFormScreen() {
  // Navigating here without parameters is how a new recipe is started, so the parameters may be
  // undefined. Whether `recipe` is set also decides the label of the save button.
  const {recipe} = useParams('ClientRecipeFormScreen') ?? {};
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const bottomInset = useFooterButtonInset();
  const {form, isSaving, ...recipeForm} = useCreateRecipeForm(recipe);
  // Watching these two fields renders the screen again when they change. The name enables the
  // button for adding ingredients and is passed to the picker, and the items fill the list.
  const [name, items] = useWatch({control: form.control, name: ['name', 'items']});
  // The draft key tells the picker which form a photo belongs to. A photo whose picker was
  // interrupted by a restart can so be recovered for the same recipe.
  const {openMediaPicker, isPickingMedia} = useMediaPicker({
    onSelect: ({uri}) => recipeForm.setPhoto(uri),
    allowedMediaTypes: 'images',
    field: recipeForm.draftKey,
  });
  const saveLabel = t(recipe ? 'client_recipes.update' : 'common.create');

  // The fields are locked during a save, so that the input can't drift from what is being sent.
  // Saving also waits for a running photo picker, as the recipe would otherwise be saved without
  // that photo.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <FieldLock isLocked={isSaving} px="$16" pt="$16" pb={bottomInset} gap="$24">
          <Form methods={form}>
            <Form.Input
              name="name"
              label={t('client_recipes.name')}
              required
              maxInputLength={MAX_NAME_LENGTH}
              isDisabled={isSaving}
            />
            <ClientRecipeFormScreenImage
              imageSource={recipeForm.photo}
              disabled={isSaving || isPickingMedia}
              onPress={() => void openMediaPicker()}
            />
            <ClientRecipeFormScreenIngredients
              items={items}
              disabled={!name.trim() || isSaving}
              onAddPress={() =>
                navigation.navigate('CreateRecipeAddIngredientsScreen', {
                  recipeName: name,
                  onIngredientsAdded: recipeForm.addRecipeItems,
                })
              }
              onItemDelete={recipeForm.deleteRecipeItem}
              onItemUpdate={recipeForm.updateRecipeItem}
            />
            <Form.Input
              name="description"
              label={t('client_recipes.notes')}
              multiline
              placeholder={t('client_recipes.notes_placeholder')}
              isDisabled={isSaving}
            />
          </Form>
          <Button
            colorVariant="positive"
            text={isSaving ? t('client_recipes.saving') : saveLabel}
            disabled={!recipeForm.canSave || isSaving || isPickingMedia}
            onPress={recipeForm.save}
          />
        </FieldLock>
      </KeyboardAvoidingScrollView>
    </YStack>
  );
}

interface ClientRecipeFormScreenImageProps {
  imageSource?: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * `disabled` and `onPress` are passed straight on. The picker lives in the screen, because its
 * busy state must also disable the save button.
 */
function ClientRecipeFormScreenImage({imageSource, ...props}: ClientRecipeFormScreenImageProps) {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  return <MediaUpload description={t('photo')} imageSrc={imageSource} {...props} />;
}
