/*
 * Registers the two screens of the food picker as one stack group, each behind a dynamic import,
 * so its module is requested only when its loader runs.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/**
 * Created once at module level, so `getComponent` gets the same function on every render.
 */
const getLogFoodScreen = lazyScreen(async () => (await import('./LogFoodScreen')).LogFoodScreen);
const getQuickAddScreen = lazyScreen(async () => (await import('./QuickAddScreen')).QuickAddScreen);

export function usePickerScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  return (
    <Stack.Group>
      <Stack.Screen
        name="LogFoodScreen"
        getComponent={getLogFoodScreen}
        options={{headerShown: false, presentation: 'card'}}
      />
      <Stack.Screen
        name="QuickAddScreen"
        getComponent={getQuickAddScreen}
        options={{headerVariant: 'primary', presentation: 'modal', title: t('quick_add')}}
      />
    </Stack.Group>
  );
}
