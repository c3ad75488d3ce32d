import {loadOnDemand} from '@/shared/navigation';

/** Picks foods and hands them over together. Its code comes when it is first shown. */
export const FoodSelector = loadOnDemand(async () => (await import('./picker/FoodSelector')).FoodSelector);
export type {AddedFood} from './foods/addedFoods';
/** After a change to what the food search finds: the client's recipes and favourites. */
export {refreshFoodSearch} from './picker/refreshFoodSearch';
export {useFoodDiaryScreens} from './screens';
export {FoodDiaryWidget} from './widgets';
