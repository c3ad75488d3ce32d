import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const {width, imageProps} = imageCardSizeMap.md;

/** Twice the size of a card's image. All lesson queries must use the same size to share their cached data. */
export const lessonImageSize = {width: 2 * width, height: 2 * imageProps.height};
