import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {useLocale} from '@/i18n';

import {type AddFood, getLoggedAmount} from '../foods/pickedFood';
import {fetchScannedFood} from './openFoodFacts';
import {getScannedFoodEditorParams} from './scannedFoodEditor';

/** `fetchFood(barcode)` looks a packaged food up. It never fails: nothing was found then. */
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
 * For the row of an entry that was scanned: `open(barcode)` looks the food up again, once at a time, and opens it in the amount
 * that was logged. When it isn't found, or the user has gone on, nothing happens.
 */
export function useScannedFoodOpener(entry: LoggedProduct, options: EditorOptions) {
  const navigation = useNavigation();
  const {fetchFood} = useBarcodeFood();
  const isPending = useRef(false);
  // A long list uses its rows for other entries while it scrolls.
  const [awaited, setAwaited] = useState<string>();

  const open = async (barcode: string) => {
    if (isPending.current) return;
    isPending.current = true;
    setAwaited(entry.id);
    const food = await fetchFood(barcode);
    isPending.current = false;
    setAwaited(undefined);
    if (!food || !navigation.isFocused()) return;
    const logged = getLoggedAmount(entry);
    const editor = getScannedFoodEditorParams(food, {...options, logged, title: entry.name ?? undefined});
    navigation.dispatch(StackActions.push('IngredientEditorScreen', editor));
  };
  return {isOpening: awaited === entry.id, open};
}
