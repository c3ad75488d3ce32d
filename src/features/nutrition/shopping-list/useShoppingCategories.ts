import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ShoppingList_CategoriesDocument} from '@/api/operations/nutrition/ShoppingList.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useLocale, useMobileTranslation} from '@/i18n';

import {getShoppingCategoryData, type ShoppingListCategory} from './shoppingListItems';

/** The shop's categories, and the default for items without one. */
export function useShoppingCategories() {
  const {hasWidget} = useProfileApp();
  const locale = useLocale();
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const {data, previousData} = useQuery(ShoppingList_CategoriesDocument, {
    variables: {filters: {locale}},
    skip: !hasWidget(ProfileAppWidgetName.ShoppingList),
  });
  // Keep the old categories until those in the new language are loaded.
  const serverCategories = (data ?? previousData)?.shoppingCategories;
  return useMemo(() => {
    const allShoppingCategories = (serverCategories ?? []).map(getShoppingCategoryData);
    /** Used until the server's categories are loaded. */
    const fallbackCategory: ShoppingListCategory = {id: 'default-category', order: 0, name: t('ingredients')};
    const defaultId = serverCategories?.find(({isDefault}) => isDefault)?.id;
    return {
      allShoppingCategories,
      defaultCategory: allShoppingCategories.find(({id}) => id === defaultId) ?? fallbackCategory,
    };
  }, [serverCategories, t]);
}
