export type {AddedFood} from './foods/addedFoods';
/** Call it after changing the client's recipes or favourites. */
export {refreshFoodSearch} from './picker/refreshFoodSearch';
export {useFoodDiaryScreens} from './screens';
export {FoodDiaryWidget} from './widgets';
