import {DEVICE_WIDTH} from '@/platform/windowSize';

import type {StackProps} from '../layout/Stack';
import type {TextProps} from '../text/Text';
import {getTextScale} from '../text/textScale';

const MAX_CARD_WIDTH = 343;
const ASPECT_RATIO = 156 / 343;

/** The card's width and its image's height, for a given screen width. */
export function largeCardSize(screenWidth: number) {
  const width = Math.min(Math.round(screenWidth * 0.85), MAX_CARD_WIDTH);
  return {width, imageHeight: Math.round(width * ASPECT_RATIO)};
}

export type ImageCardSize = 'sm' | 'md' | 'lg' | 'fullWidth';

interface ImageCardSizeProps {
  width: number | '100%';
  height: number;
  imageProps: {height: number; flex?: number; flexGrow?: number};
  titleContainerProps: Pick<StackProps, 'padding' | 'px' | 'py' | 'minHeight'>;
  titleTextProps: Pick<TextProps, 'variant' | 'numberOfLines'>;
}

const {width, imageHeight} = largeCardSize(DEVICE_WIDTH);

/** Height of the text below the image. Only the lines scale with the text size, not the padding. */
const textPartHeight = (lineHeights: number) => 28 + lineHeights * getTextScale();

const large = {
  height: imageHeight + textPartHeight(36),
  imageProps: {height: imageHeight, flexGrow: 1},
  titleContainerProps: {px: '$16', py: '$12'},
  titleTextProps: {variant: 'subtitle1Bold', numberOfLines: 1},
} as const;

/** Also used by carousels and placeholders. Calculated once, at startup. */
export const imageCardSizeMap = {
  sm: {
    width: 140,
    height: 112 + textPartHeight(32),
    imageProps: {height: 112, flexGrow: 1},
    titleContainerProps: {padding: '$12'},
    titleTextProps: {variant: 'subtitle2Bold', numberOfLines: 1},
  },
  md: {
    width: 168,
    height: 144 + textPartHeight(48),
    imageProps: {height: 144, flex: 1},
    titleContainerProps: {padding: '$12', minHeight: 60},
    titleTextProps: {variant: 'subtitle2Bold', numberOfLines: 2},
  },
  lg: {...large, width},
  fullWidth: {...large, width: '100%'},
} satisfies Record<ImageCardSize, ImageCardSizeProps>;
