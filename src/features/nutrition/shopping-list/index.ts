export {ShoppingListProvider} from './ShoppingListProvider';
export {ShoppingListWidget} from './widgets';
