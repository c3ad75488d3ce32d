/** Stands for a meal or recipe without a picture of its own. */
export {default as recipePlaceholder} from '../../../../assets/images/meals/recipe-placeholder.png';
