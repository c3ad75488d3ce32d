import type {ShoppingListItem} from '../shoppingListItems';
import type {CheckedItems} from '../shoppingListReducer';

/** In grams. Sums of the same amounts differ in their last digits with the order of the meals. */
const NOTHING = 0.001;

const collator = new Intl.Collator();
const sortValuesByName = (items: ShoppingListItem[]) => items.sort((a, b) => collator.compare(a.name, b.name));

/** What there is to buy, by the shelves of the shop, and what is in the basket. Of one food there can be some of both. */
export function getShoppingRows(items: readonly ShoppingListItem[], checkedItems: CheckedItems) {
  // Whole numbers come first in a record, and in their order.
  const shelves: Record<number, ShoppingListItem[]> = {};
  const ticked: ShoppingListItem[] = [];
  for (const item of items) {
    const entry = checkedItems[item.id];
    if (entry) ticked.push({...item, amount: entry.amount});
    const missing = item.amount - (entry?.amount ?? 0);
    if (!entry || missing > NOTHING) {
      (shelves[item.shoppingCategory.order] ??= []).push({...item, amount: missing});
    }
  }
  return {
    groups: Object.entries(shelves).map(([order, group]) => {
      const sorted = sortValuesByName(group);
      // Shelves can share a place.
      return {order, name: sorted[0]?.shoppingCategory.name, items: sorted};
    }),
    ticked: sortValuesByName(ticked),
  };
}
