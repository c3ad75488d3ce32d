/*
 * Declares the food diary's routes and adds them to the app's stack. The global types fix the
 * params that each route takes, and `useFoodDiaryScreens` ties the same route names to their
 * screens and headers. The screens sit behind dynamic imports, so their modules load when first
 * asked for. Several params are callbacks: a picked food goes back to the opener through a
 * function call, not through a navigation result.
 */
import type {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import type {QuickAddValues} from '@/shared/nutrition';

import type {IngredientEditorProps} from './editor/IngredientEditor';
import type {DiarySlot} from './foods/addedFoods';
import type {AddFood, PickSource} from './foods/pickedFood';

/**
 * The slot's fields are required, so whoever opens the screen has to choose the meal type and the
 * date.
 */
interface LogFoodParams extends DiarySlot {
  /** Default: true. */
  showToastAfterLogging?: boolean | null;
  /** Called instead of going back. */
  onFoodLogged?: () => void;
}

interface FoodDetailsParams {
  /**
   * Becomes the header title, which `useFoodDiaryScreens` reads from the route's params.
   */
  title: string;
  /** The ID of an ingredient in the server's catalogue. */
  id: string;
  /** The amount that was logged before. */
  amountOverride?: {amount: number; amountUnit: FoodDiaryAmountUnit};
  onAddFood?: AddFood;
  submitButtonText?: string;
}

interface QuickAddParams {
  onAddFood: AddFood;
  defaultValues?: Partial<QuickAddValues>;
  submitButtonText?: string;
  /** For logged entries: the server can't rename them. */
  isNameLocked?: boolean;
}

/**
 * Merges with React Navigation's own global types and has no effect at runtime. A key here must
 * equal the `name` of its `Stack.Screen` below.
 */
declare global {
  namespace ReactNavigation {
    // Screens that pick or edit a food pass it to their callback and then close.
    interface RootParamList {
      FoodDiaryScreen: {onFoodLogged?: () => void} | undefined;
      LogFoodScreen: LogFoodParams;
      QuickAddScreen: QuickAddParams;
      /**
       * Takes two steps: called with the source, it returns the callback that receives the food.
       */
      BarcodeScannerScreen: {onAddFood: (source: PickSource) => AddFood};
      FoodDetailsScreen: FoodDetailsParams;
      IngredientEditorScreen: IngredientEditorProps & {title: string};
    }
  }
}

/**
 * These getters are created once at module level, so `getComponent` keeps the same identity
 * between renders.
 */
const getFoodDiaryScreen = lazyScreen(async () => (await import('./day/FoodDiaryScreen')).FoodDiaryScreen);
const getLogFoodScreen = lazyScreen(async () => (await import('./picker/LogFoodScreen')).LogFoodScreen);
const getQuickAddScreen = lazyScreen(async () => (await import('./picker/QuickAddScreen')).QuickAddScreen);
const getFoodDetailsScreen = lazyScreen(async () => (await import('./editor/FoodDetailsScreen')).FoodDetailsScreen);
const getIngredientEditorScreen = lazyScreen(
  async () => (await import('./editor/IngredientEditorScreen')).IngredientEditorScreen,
);
const getBarcodeScannerScreen = lazyScreen(
  async () => (await import('./editor/BarcodeScannerScreen')).BarcodeScannerScreen,
);

/**
 * Needs to run during render, because the titles are translated by a hook. It returns an element
 * to place inside the navigator, since React Navigation accepts only screens, groups and fragments
 * there, not a wrapping component.
 */
export function useFoodDiaryScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <Stack.Group screenOptions={{presentation: 'card'}}>
      <Stack.Screen
        name="FoodDiaryScreen"
        getComponent={getFoodDiaryScreen}
        options={{headerVariant: 'primary', title: t('food_diary')}}
      />
      <Stack.Screen name="LogFoodScreen" getComponent={getLogFoodScreen} options={{headerShown: false}} />
      <Stack.Screen
        name="QuickAddScreen"
        getComponent={getQuickAddScreen}
        options={{headerVariant: 'primary', presentation: 'modal', title: t('quick_add')}}
      />
      <Stack.Screen
        name="FoodDetailsScreen"
        getComponent={getFoodDetailsScreen}
        options={({route}) => ({headerVariant: 'primary', title: route.params.title})}
      />
      <Stack.Screen
        name="IngredientEditorScreen"
        getComponent={getIngredientEditorScreen}
        options={({route}) => ({headerVariant: 'primary', title: route.params.title})}
      />
      <Stack.Screen
        name="BarcodeScannerScreen"
        getComponent={getBarcodeScannerScreen}
        options={{headerVariant: 'secondary', headerColorVariant: 'dark', title: t('scan_a_barcode')}}
      />
    </Stack.Group>
  );
}
