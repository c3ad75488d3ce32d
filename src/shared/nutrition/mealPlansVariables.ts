import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const {width, imageProps} = imageCardSizeMap.lg;

/** Always query meal plans with these variables. With other image sizes, they would be loaded again. */
export const mealPlansVariables = {width: 2 * width, height: 2 * imageProps.height};
