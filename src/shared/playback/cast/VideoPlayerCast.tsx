/*
 * Shows a black panel from which one video is cast and followed. useCastMedia tells whether this
 * source is playing or loading, while useCast supplies the device name and opens the dialogs. A
 * busy source gets a button for the device's controls, any other state a play button. The source,
 * poster and local player options are passed on to useCastMedia unchanged.
 */
import {ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Image, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyButton, LegacyIconButton, LegacyText, MaterialCommunityIcons} from '@/ui/legacy';

import {CastButton} from './CastButton';
import {useCast} from './useCast';
import {type CastMediaOptions, useCastMedia} from './useCastMedia';

interface VideoPlayerCastProps extends CastMediaOptions {
  showCastButton: boolean;
  /**
   * If false, the middle of the panel stays empty while the video is loading or playing, as the
   * play button is hidden then too.
   */
  showCastControlsButton: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Replaces the video player while a cast device is connected. */
export function VideoPlayerCast({showCastButton, showCastControlsButton, style, ...media}: VideoPlayerCastProps) {
  const {t} = useMobileTranslation({keyPrefix: 'cast'});
  const {deviceName, showCastControls, showCastDialog} = useCast();
  const {isCastingMedia, isMediaPlaying, isMediaLoading, castOrPlayMedia} = useCastMedia(media);
  // Paused doesn't count as busy, so a paused video gets the play button, and castOrPlayMedia
  // resumes it instead of sending it again.
  const isBusy = isMediaPlaying || isMediaLoading;
  // The black style comes last so that the caller's style can't replace the background. The text
  // at the top ends 56 from the right edge when the cast button is shown, which leaves 48 for the
  // button beside its own offset of 8.
  return (
    <View style={[styles.box, style, styles.black]}>
      {/* Android only opens the device list while a cast button is mounted. */}
      {IS_ANDROID && <CastButton position="absolute" top={WINDOW_HEIGHT} />}
      {media.posterSrc && <Image source={media.posterSrc} style={[StyleSheet.absoluteFill, styles.poster]} />}
      <Stack f={1} ai="center" jc="center" pt={isBusy ? 64 : 0}>
        {isBusy && showCastControlsButton && (
          <LegacyButton
            variant="outline"
            colorScheme="gray"
            size="sm"
            opacity={isMediaLoading ? 0.8 : 1}
            onPress={showCastControls}
          >
            <XStack ai="center" gap="$8">
              <LegacyText variant="button" color="white">
                {t('show_controls')}
              </LegacyText>
              {isMediaLoading && <ActivityIndicator size="small" color="white" />}
            </XStack>
          </LegacyButton>
        )}
        {!isBusy && (
          <LegacyIconButton
            icon={<MaterialCommunityIcons name="play" size={60} color="white" />}
            onPress={castOrPlayMedia}
            {...getAccessibilityProps('button', 'play')}
          />
        )}
      </Stack>
      <LegacyText color="white" position="absolute" top={16} left={16} right={showCastButton ? 56 : 16}>
        {t(isCastingMedia ? 'casting_to' : 'ready_to_cast_to', {deviceName})}
      </LegacyText>
      {showCastButton && (
        <LegacyIconButton
          icon={<MaterialCommunityIcons name="cast" size={24} color="white" />}
          position="absolute"
          top={8}
          right={8}
          onPress={showCastDialog}
          {...getAccessibilityProps('button', 'cast')}
        />
      )}
    </View>
  );
}

/**
 * Clipping the box hides the Android cast button, which sits a whole window height down: mounted,
 * but out of sight.
 */
const styles = StyleSheet.create({
  box: {overflow: 'hidden'},
  black: {backgroundColor: 'black'},
  poster: {opacity: 0.4},
});
