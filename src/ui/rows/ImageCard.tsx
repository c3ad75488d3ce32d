/*
 * Renders a card with an image or gradient on top and a title with up to two subtitles below. The
 * size selects one entry of a map, which supplies the card's dimensions and the props of the image
 * area, the text container and the title. The card is memoized by deep comparison, and its
 * subtitles separately by React's shallow one.
 */
import {lighten} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {memo, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {Badge} from '../display/Badge';
import {Card, type CardProps} from '../display/Card';
import {Image, type ImageProps} from '../display/Image';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {getScaledLineCount} from '../text/textScale';
import {radius} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {type ImageCardSize, imageCardSizeMap} from './imageCardSizes';
import {isDeepEqual} from './isDeepEqual';

/**
 * Shared by the image and the gradient, so that the card's top corners look the same with either.
 */
const CORNERS = {borderTopLeftRadius: radius[12], borderTopRightRadius: radius[12]};

interface ImageCardProps<Data> extends SubtitlesProps {
  size?: ImageCardSize;
  /** Defaults to a gradient in the coach's colour. */
  imageSource?: ImageProps['source'] | null;
  title?: string;
  /** Displayed in the top right corner of the image. */
  badge?: ReactNode;
  /**
   * Receives `onPressData` instead of the press event. Null arrives as `undefined`.
   */
  onPress?: (data?: Data) => void;
  /** Passed to `onPress`, so that all cards of a list can share one handler. */
  onPressData?: Data | null;
  pressDisabled?: boolean;
  /** The card's `flex`, for several cards in a row. */
  flexHorizontal?: number;
  /**
   * Spread last onto the card, so it can replace anything set there, including `onPress` and
   * `disabled`.
   */
  cardProps?: CardProps;
}

/**
 * The generic component behind `ImageCard`. `memo` loses the type parameter, so the memoized
 * export is cast back to this function's type.
 */
export function ImageCardNoMemo<Data>({
  size = 'fullWidth',
  imageSource,
  title,
  subtitle,
  subtitleRight,
  subtitleShrink,
  badge,
  onPress,
  onPressData,
  pressDisabled = false,
  flexHorizontal,
  cardProps,
}: ImageCardProps<Data>) {
  const {width, height, imageProps, titleContainerProps, titleTextProps} = imageCardSizeMap[size];
  // The image is positioned absolutely and adds no height, so the area around it must get its
  // height from `imageProps`. A string badge is wrapped in a `Badge`; other nodes are placed in
  // the corner as they are.
  return (
    <Card
      padding={0}
      backgroundColor="$white"
      borderRadius="$12"
      justifyContent="space-between"
      width={width}
      minHeight={height}
      flex={flexHorizontal}
      pressStyle={{opacity: 0.8}}
      disabled={pressDisabled}
      onPress={onPress && (() => onPress(onPressData ?? undefined))}
      {...cardProps}
    >
      <Stack width="100%" {...imageProps}>
        {imageSource ? (
          <Image
            source={imageSource}
            contentFit="cover"
            backgroundColor="$surfaceTertiary"
            style={[StyleSheet.absoluteFill, CORNERS]}
          />
        ) : (
          <BrandGradient />
        )}
        {badge && (
          <Stack position="absolute" top={0} right={0} margin="$16">
            {typeof badge === 'string' ? <Badge value={badge} size="large" edge="circular" /> : badge}
          </Stack>
        )}
      </Stack>
      <Stack gap="$4" justifyContent="space-between" overflow="hidden" {...titleContainerProps}>
        <Text {...titleTextProps} numberOfLines={getScaledLineCount(titleTextProps.numberOfLines)}>
          {title}
        </Text>
        <ImageCardSubtitles subtitle={subtitle} subtitleRight={subtitleRight} subtitleShrink={subtitleShrink} />
      </Stack>
    </Card>
  );
}

/** Memoized by deep comparison, because callers often pass new objects with the same content. */
export const ImageCard = memo(ImageCardNoMemo, isDeepEqual) as typeof ImageCardNoMemo;

/**
 * Runs from the coach's colour in the top right corner to a lighter shade in the bottom left one.
 */
function BrandGradient() {
  const {coachPrimary} = useColors();
  return (
    <LinearGradient
      colors={[coachPrimary, lighten(coachPrimary, 0.2)]}
      start={{x: 1, y: 0}}
      end={{x: 0, y: 1}}
      style={[{flex: 1}, CORNERS]}
    />
  );
}

interface SubtitlesProps {
  subtitle?: ReactNode;
  subtitleRight?: ReactNode;
  /** The subtitle to truncate if both don't fit. By default, they wrap instead. */
  subtitleShrink?: 'left' | 'right';
}

const ImageCardSubtitles = memo(function ImageCardSubtitles({subtitle, subtitleRight, subtitleShrink}: SubtitlesProps) {
  // Without an explicit choice, the right subtitle gives way if it is text. Otherwise the left one
  // does, so a custom node on the right keeps its width.
  const shrinks = subtitleShrink ?? (typeof subtitleRight === 'string' && subtitleRight ? 'right' : 'left');
  // Text may take two lines if it stands alone, but only one beside a right subtitle. Nodes other
  // than strings keep their own styling.
  const left =
    typeof subtitle === 'string' && subtitle ? (
      <Text variant="caption1" color="$textSecondary" numberOfLines={subtitleRight ? 1 : 2}>
        {subtitle}
      </Text>
    ) : (
      subtitle
    );
  const right =
    typeof subtitleRight === 'string' && subtitleRight ? (
      <Text variant="caption1" color="$textSecondary" numberOfLines={1} textAlign="right">
        {subtitleRight}
      </Text>
    ) : (
      subtitleRight
    );
  // A single subtitle needs no row. If both are empty strings, the result is null, so that no bare
  // string ends up outside a text element.
  if (!left || !right) return left || right || null;
  // Wrapping is off if the caller has chosen a side to shrink. Otherwise a long subtitle would
  // move to the next line instead of being truncated.
  return (
    <XStack
      columnGap="$4"
      flexWrap={subtitleShrink ? undefined : 'wrap'}
      alignItems="center"
      justifyContent="space-between"
    >
      <Stack flexShrink={shrinks === 'left' ? 1 : 0}>{left}</Stack>
      <Stack flexShrink={shrinks === 'right' ? 1 : 0}>{right}</Stack>
    </XStack>
  );
});
