import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useLocale} from '@/i18n';
import {useIsFieldLocked} from '@/ui/inputs/FieldLock';

import {type AddFood, getLoggedAmount} from '../foods/pickedFood';
import {fetchScannedFood} from './openFoodFacts';
import {getScannedFoodEditorParams} from './scannedFoodEditor';

/** `fetchFood(barcode)` returns undefined if it fails or finds nothing. */
export function useBarcodeFood() {
  const locale = useLocale();
  return {fetchFood: (barcode: string) => fetchScannedFood(barcode, locale)};
}

type LoggedProduct = Parameters<typeof getLoggedAmount>[0] & {id: string; name: string | null};

interface EditorOptions {
  submitButtonText: string;
  onAddFood: AddFood;
}

/**
 * `open(barcode)` looks up the food of a scanned entry again and opens it with the logged amount. It does nothing if the food
 * isn't found, the user has left the screen, or the picked foods are being saved.
 */
export function useScannedFoodOpener(entry: LoggedProduct, options: EditorOptions) {
  const navigation = useNavigation();
  const {fetchFood} = useBarcodeFood();
  const isLocked = useIsFieldLocked();
  const isPending = useRef(false);
  // Lists reuse a row for other entries while scrolling.
  const [openingId, setOpeningId] = useState<string>();

  const openEditor = useLatestCallback((editor: ReturnType<typeof getScannedFoodEditorParams>) => {
    if (!isLocked && navigation.isFocused()) navigation.dispatch(StackActions.push('IngredientEditorScreen', editor));
  });
  const open = async (barcode: string) => {
    if (isPending.current) return;
    isPending.current = true;
    setOpeningId(entry.id);
    const food = await fetchFood(barcode);
    isPending.current = false;
    setOpeningId(undefined);
    if (!food) return;
    const logged = getLoggedAmount(entry);
    openEditor(getScannedFoodEditorParams(food, {...options, logged, title: entry.name ?? undefined}));
  };
  return {isOpening: openingId === entry.id, open};
}
