export type {AddedFood} from './foods/addedFoods';
/** After a change to what the food search finds: the client's recipes and favourites. */
export {refreshFoodSearch} from './picker/refreshFoodSearch';
export {useFoodDiaryScreens} from './screens';
export {FoodDiaryWidget} from './widgets';
