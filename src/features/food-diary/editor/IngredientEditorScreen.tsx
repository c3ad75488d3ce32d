import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';

import {IngredientEditor} from './IngredientEditor';

export function IngredientEditorScreen() {
  const {submitButtonText, initialValues, showGrams, onSave} = useParams('IngredientEditorScreen');
  return (
    <>
      <StatusBar style="dark" />
      <IngredientEditor
        submitButtonText={submitButtonText}
        initialValues={initialValues}
        showGrams={showGrams}
        onSave={onSave}
      />
    </>
  );
}
