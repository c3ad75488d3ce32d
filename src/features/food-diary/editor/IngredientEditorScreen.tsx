/*
 * Connects the ingredient editor to navigation: the route parameters are spread into its props,
 * below a dark status bar.
 */
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';

import {IngredientEditor} from './IngredientEditor';

export function IngredientEditorScreen() {
  const editor = useParams('IngredientEditorScreen');
  return (
    <>
      <StatusBar style="dark" />
      <IngredientEditor {...editor} />
    </>
  );
}
