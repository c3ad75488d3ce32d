export * from './meals';
export * from './recipes';
export {useNutritionScreens} from './screens';
export * from './shopping-list';
