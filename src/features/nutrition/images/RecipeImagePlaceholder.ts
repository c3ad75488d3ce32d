export {default as RecipeImagePlaceholder} from '../../../../assets/images/meals/recipe-placeholder.png';
