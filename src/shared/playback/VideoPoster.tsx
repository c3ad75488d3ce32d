/*
 * Draws the state of a video before playback as layers in one pressable box: a still picture, an
 * optional gradient, the play icon and an optional duration. Later layers lie above earlier ones.
 * The video view and the duration badge ignore touches, so presses on them reach the box.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import type {ComponentProps} from 'react';
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';

import {VideoView} from '@/platform/videoView';
import {formatDuration} from '@/shared/formatting';
import {Image, Stack, XStack} from '@/ui';
import {getAccessibilityProps, getAccessibleName} from '@/ui/getAccessibilityProps';
import {VideoPlayIcon} from '@/ui/illustrations/VideoPlayIcon';
import {LegacyText, MaterialCommunityIcons} from '@/ui/legacy';

import {videoStyles} from './videoStyles';

interface VideoPosterProps {
  src: string;
  posterSrc?: string;
  posterResizeMode?: 'cover' | 'contain';
  showPosterGradient?: boolean;
  _playIcon?: ComponentProps<typeof VideoPlayIcon>;
  /**
   * Zero and undefined both hide the badge. The check is converted to a boolean because React
   * Native can't render a bare 0 outside a text element.
   */
  durationInMs?: number;
  onPress: () => void;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * transparentize takes the amount of opacity to remove, hence the subtraction: 0.1 becomes
 * transparentize('black', 0.9), which is black at 10% opacity. The list runs from 10% to 80%, so
 * the gradient darkens towards its end. map returns a plain array type, and the assertion restores
 * the fixed length.
 */
const GRADIENT = [0.1, 0.2, 0.4, 0.8].map(opacity => transparentize('black', 1 - opacity)) as [
  string,
  string,
  string,
  string,
];

/** Shows the first frame if there is no poster. */
export function VideoPoster({
  src,
  posterSrc,
  posterResizeMode = 'contain',
  showPosterGradient = false,
  _playIcon,
  durationInMs,
  onPress,
  onLongPress,
  style,
}: VideoPosterProps) {
  // The style may be nested arrays or missing, so it is flattened to find the radius. The gradient
  // needs the same corners as the box. A radius of 0 is kept, and only a missing one falls back to
  // the default.
  const {borderRadius} = StyleSheet.flatten(style) ?? {};
  return (
    <Stack
      {...getAccessibilityProps('button', 'play video')}
      alignItems="center"
      justifyContent="center"
      onPress={onPress}
      onLongPress={onLongPress}
      style={[videoStyles.video, style]}
    >
      {posterSrc ? (
        <Image
          source={posterSrc}
          contentFit={posterResizeMode}
          alt={getAccessibleName('thumbnail for video')}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <VideoView uri={src} contentFit={posterResizeMode} style={[StyleSheet.absoluteFill, styles.untouchable]} />
      )}
      {showPosterGradient && (
        <LinearGradient
          colors={GRADIENT}
          style={[StyleSheet.absoluteFill, {borderRadius: borderRadius ?? videoStyles.video.borderRadius}]}
        />
      )}
      {/* Without the wrapper, browsers draw the icon below the image. */}
      <Stack>
        <VideoPlayIcon size="16" {..._playIcon} />
      </Stack>
      {Boolean(durationInMs) && <DurationBadge durationInMs={durationInMs!} />}
    </Stack>
  );
}

const DurationBadge = ({durationInMs}: {durationInMs: number}) => (
  <XStack
    position="absolute"
    right={12}
    bottom={12}
    px="$8"
    borderRadius={9999}
    backgroundColor="$white"
    pointerEvents="none"
  >
    <XStack ai="center" gap="$4" opacity={0.6}>
      <MaterialCommunityIcons name="video" size={16} />
      <LegacyText variant="caption">{formatDuration(durationInMs)}</LegacyText>
    </XStack>
  </XStack>
);

/**
 * Without this, the video used as a still picture could take the presses meant for the box.
 */
const styles = StyleSheet.create({untouchable: {pointerEvents: 'none'}});
