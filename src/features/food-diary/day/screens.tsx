/*
 * Registers the diary screen on the given stack under a translated title, and loads the screen's
 * module through a dynamic import instead of a static one.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getFoodDiaryScreen = lazyScreen(async () => (await import('./FoodDiaryScreen')).FoodDiaryScreen);

export function useDayScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <Stack.Screen
      name="FoodDiaryScreen"
      getComponent={getFoodDiaryScreen}
      options={{headerVariant: 'primary', title: t('food_diary'), presentation: 'card'}}
    />
  );
}
