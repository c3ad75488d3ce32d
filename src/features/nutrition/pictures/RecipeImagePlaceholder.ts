/** Stands for a meal or recipe without a picture of its own. */
export {default as RecipeImagePlaceholder} from '../../../../assets/images/meals/recipe-placeholder.png';
