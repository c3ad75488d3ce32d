/*
 * Registers the shopping list with the app's navigation stack, giving it a translated title and
 * its own header buttons.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import {ShoppingListHeaderRight} from './list/ShoppingListHeaderRight';

/**
 * The import is dynamic, so the screen's module isn't a static dependency of this one.
 */
const getShoppingListScreen = lazyScreen(async () => (await import('./list/ShoppingListScreen')).ShoppingListScreen);

export function useShoppingListScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  return (
    <Stack.Screen
      name="ShoppingListScreen"
      getComponent={getShoppingListScreen}
      options={{
        title: t('navigation_header_title'),
        headerRight: ShoppingListHeaderRight,
        headerVariant: 'secondary',
        presentation: 'card',
      }}
    />
  );
}
