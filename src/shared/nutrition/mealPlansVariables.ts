import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const {width, imageProps} = imageCardSizeMap.lg;

/** What the meal plans are asked for with, wherever they are: with other picture sizes they would be asked for again. */
export const mealPlansVariables = {width: 2 * width, height: 2 * imageProps.height};
