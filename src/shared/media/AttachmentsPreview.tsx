/*
 * Shows picked attachments as a row of square tiles, each with a preview and either a remove
 * button or an upload bar. `AttachmentsPreview` passes its shared props on to one tile per source,
 * and the tile lets `Body` choose between the real preview and a placeholder. `uploading` is one
 * flag for the whole strip, and removing is left to the caller through `onRemove`.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {useTheme} from '@/ui';
import {MaterialCommunityIcons, themeColors} from '@/ui/legacy';
import {MessengerIconButton} from '@/ui/messenger';

import {canPlay} from './canPlay';
import {MediaPreview} from './MediaPreview';
import type {PickedMedia} from './pickedMedia';

type AttachmentSource = Pick<PickedMedia, 'type' | 'previewUrl'> & {videoCodec?: string};

interface PreviewProps<Source> {
  /** Width and height of a preview. */
  size?: number;
  uploading?: boolean;
  /**
   * Gets the very object from `sources`, in the caller's own type, so the caller can find it by
   * identity.
   */
  onRemove: (source: Source) => void;
}

interface AttachmentsPreviewProps<Source> extends PreviewProps<Source> {
  sources: readonly Source[];
}

export function AttachmentsPreview<Source extends AttachmentSource>({
  sources,
  ...preview
}: AttachmentsPreviewProps<Source>) {
  return (
    <View style={styles.strip}>
      {sources.map((source, index) => (
        <AttachmentPreview key={index} source={source} {...preview} />
      ))}
    </View>
  );
}

function AttachmentPreview<Source extends AttachmentSource>({
  source,
  size = 100,
  uploading = false,
  onRemove,
}: PreviewProps<Source> & {source: Source}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The upload bar takes the place of the remove button, so an attachment can't be taken out of
  // the strip midway.
  return (
    <View style={[styles.tile, {width: size, height: size}]}>
      <Body source={source} size={size} />
      {uploading ? (
        <UploadBar width={size} />
      ) : (
        <MessengerIconButton
          icon="close-thick"
          iconSize={16}
          color="black"
          size="small"
          hitSlop={10}
          aria-label={t('close')}
          onPress={() => onRemove(source)}
          style={styles.remove}
        />
      )}
    </View>
  );
}

function Body({source: {type, previewUrl, videoCodec}, size}: {source: AttachmentSource; size: number}) {
  // The codec matters only for videos: one that `canPlay` rejects gets the movie icon, as does any
  // other type.
  if (type === 'image' || (type === 'video' && canPlay(videoCodec))) {
    return <MediaPreview type={type} uri={previewUrl} width={size} height={size} contentFit="cover" />;
  }
  return (
    <View style={[styles.placeholder, {width: size, height: size}]}>
      <MaterialCommunityIcons name="movie" size={36} color={themeColors.gray[500]} />
    </View>
  );
}

/**
 * Duration of one pass from left to right.
 */
const BAR_MS = 1200;
/**
 * Width of the moving part relative to the tile.
 */
const BAR_SHARE = 0.4;

/** Indeterminate: upload progress isn't available. */
function UploadBar({width}: {width: number}) {
  const {coachPrimary} = useTheme().color;
  const progress = useSharedValue(0);
  useEffect(() => {
    // -1 repeats without end. Each pass restarts at 0 instead of running backwards, since
    // `withRepeat` reverses only on request.
    progress.set(withRepeat(withTiming(1, {duration: BAR_MS, easing: Easing.inOut(Easing.ease)}), -1));
  }, [progress]);
  // Moves the part from just outside the left edge to just outside the right one, so the jump back
  // isn't visible. At width 100 the part is 40 wide and goes from 100 × (0 − 0.4) = −40 through 30
  // to 100; the tile's hidden overflow clips it.
  const style = useAnimatedStyle(() => ({
    transform: [{translateX: width * (progress.get() * (1 + BAR_SHARE) - BAR_SHARE)}],
  }));
  return (
    <View role="progressbar" style={styles.bar}>
      <Animated.View style={[styles.barPart, {width: width * BAR_SHARE, backgroundColor: coachPrimary.val}, style]} />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    gap: 8,
    padding: 17,
    backgroundColor: 'white',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: themeColors.gray[300],
  },
  tile: {borderRadius: 12, overflow: 'hidden'},
  remove: {position: 'absolute', top: 5, right: 5, backgroundColor: 'white'},
  placeholder: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: themeColors.gray[300],
    backgroundColor: themeColors.gray[100],
  },
  bar: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 7, backgroundColor: themeColors.gray[200]},
  barPart: {height: '100%'},
});
