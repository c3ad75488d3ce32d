/*
 * Registers the routes of the food details, the ingredient editor and the barcode scanner as one
 * group of cards. The components sit behind dynamic imports, so importing this module doesn't load
 * the screens. Whoever opens one of the first two must pass a `title` parameter for its header.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/**
 * The getters are created once at module level, so they stay the same between renders.
 */
const getFoodDetailsScreen = lazyScreen(async () => (await import('./FoodDetailsScreen')).FoodDetailsScreen);
const getIngredientEditorScreen = lazyScreen(
  async () => (await import('./IngredientEditorScreen')).IngredientEditorScreen,
);
const getBarcodeScannerScreen = lazyScreen(async () => (await import('./BarcodeScannerScreen')).BarcodeScannerScreen);

/**
 * A hook that returns elements, because a React Navigation navigator accepts only screens, groups
 * and fragments as children, not a wrapping component.
 */
export function useEditorScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <Stack.Group screenOptions={{presentation: 'card'}}>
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
