import type {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';
import type {IngredientEditorItem, QuickAddValues} from '@/shared/nutrition';

import {useDayScreens} from './day/screens';
import {useEditorScreens} from './editor/screens';
import type {DiarySlot} from './foods/addedFoods';
import type {AddFood, PickPlace} from './foods/pickedFood';
import {usePickerScreens} from './picker/screens';

interface LogFoodParams extends DiarySlot {
  /** They are told unless this is false. */
  showToastAfterLogging?: boolean | null;
  /** Runs in place of going back. */
  onFoodLogged?: () => void;
}

interface FoodDetailsParams {
  title: string;
  /** Of an ingredient in the server's catalogue. */
  id: string;
  /** As it was logged before. */
  amountOverride?: {amount: number; amountUnit: FoodDiaryAmountUnit};
  onAddFood?: AddFood;
  submitButtonText?: string;
}

interface QuickAddParams {
  onAddFood: AddFood;
  defaultValues?: Partial<QuickAddValues>;
  submitButtonText?: string;
  /** For an entry that is logged already: the server renames none. */
  isNameLocked?: boolean;
}

interface IngredientEditorParams {
  title: string;
  submitButtonText: string;
  initialValues: IngredientEditorItem;
  /** Says what one unit weighs. */
  showGrams: boolean;
  onSave: (item: IngredientEditorItem) => void;
}

declare global {
  namespace ReactNavigation {
    // Each screen that picks or edits a food calls back with it and then closes itself.
    interface RootParamList {
      FoodDiaryScreen: {onFoodLogged?: () => void} | undefined;
      LogFoodScreen: LogFoodParams;
      QuickAddScreen: QuickAddParams;
      BarcodeScannerScreen: {onAddFood: (place: PickPlace) => AddFood};
      FoodDetailsScreen: FoodDetailsParams;
      IngredientEditorScreen: IngredientEditorParams;
    }
  }
}

export function useFoodDiaryScreens({Stack}: {Stack: AppStack}) {
  const dayScreens = useDayScreens({Stack});
  const pickerScreens = usePickerScreens({Stack});
  const editorScreens = useEditorScreens({Stack});
  return (
    <>
      {dayScreens}
      {pickerScreens}
      {editorScreens}
    </>
  );
}
