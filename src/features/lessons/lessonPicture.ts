import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const {width, imageProps} = imageCardSizeMap.md;

/** A card's picture at twice its drawn size. Every query for lessons asks for this one: they share their answers. */
export const lessonPicture = {width: 2 * width, height: 2 * imageProps.height};
