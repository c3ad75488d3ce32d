import type {ShoppingListItem} from '../shoppingListItems';
import type {CheckedItems} from '../shoppingListReducer';

/** In grams. Ignores floating-point errors, which depend on the order in which amounts are added. */
const EPSILON = 0.001;

const collator = new Intl.Collator();
const sortValuesByName = (items: ShoppingListItem[]) => items.sort((a, b) => collator.compare(a.name, b.name));

/** Groups open items by category and lists the checked ones separately. A partly checked item appears in both. */
export function getShoppingRows(items: readonly ShoppingListItem[], checkedItems: CheckedItems) {
  // Objects sort integer keys in ascending order.
  const categories: Record<number, ShoppingListItem[]> = {};
  const checked: ShoppingListItem[] = [];
  for (const item of items) {
    const entry = checkedItems[item.id];
    if (entry) checked.push({...item, amount: entry.amount});
    const missing = item.amount - (entry?.amount ?? 0);
    if (!entry || missing > EPSILON) {
      (categories[item.shoppingCategory.order] ??= []).push({...item, amount: missing});
    }
  }
  return {
    groups: Object.entries(categories).map(([order, group]) => {
      const sorted = sortValuesByName(group);
      // Categories may have the same position.
      return {order, name: sorted[0]?.shoppingCategory.name, items: sorted};
    }),
    checked: sortValuesByName(checked),
  };
}
