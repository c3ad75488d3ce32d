import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ShoppingList_CategoriesDocument} from '@/api/operations/nutrition/ShoppingList.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useLocale, useMobileTranslation} from '@/i18n';

import {getShoppingCategoryData, type ShoppingListCategory} from './shoppingListItems';

/** The shelves of the shop, and the one for what has none. */
export function useShoppingCategories() {
  const {hasWidget} = useProfileApp();
  const locale = useLocale();
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const {data, previousData} = useQuery(ShoppingList_CategoriesDocument, {
    variables: {filters: {locale}},
    skip: !hasWidget(ProfileAppWidgetName.ShoppingList),
  });
  // In another language the list keeps its shelves until their new names are there.
  const known = (data ?? previousData)?.shoppingCategories;
  return useMemo(() => {
    const allShoppingCategories = (known ?? []).map(getShoppingCategoryData);
    /** Until the server has named its own. */
    const fixedCategory: ShoppingListCategory = {id: 'default-category', order: 0, name: t('ingredients')};
    const defaultId = known?.find(({isDefault}) => isDefault)?.id;
    return {
      allShoppingCategories,
      defaultCategory: allShoppingCategories.find(({id}) => id === defaultId) ?? fixedCategory,
    };
  }, [known, t]);
}
