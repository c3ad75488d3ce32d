/*
 * Picks a player, preview or placeholder for an attachment and sizes it for the given width.
 * `GroupPostSupportedMedia` turns the API's file into a type and URIs, then `GroupPostMedia` maps
 * that type to a component and can also be used directly. Images take an extra path through
 * `PostImage`, which starts from a cached or assumed aspect ratio and corrects it after loading
 * only where this won't disturb the reader.
 */
import {type ImageLoadEventData} from 'expo-image';
import {useRef, useState} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import type {GroupPostSupportedMediaFragment} from '@/api/operations/groups/GroupPost.generated';
import {FileKind, MediaOrientation} from '@/api/schemaTypes.generated';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {
  type AttachmentType,
  FileChip,
  fileKindToAttachmentType,
  ImageLoadError,
  MediaPreview,
  VideoConversionPlaceholder,
} from '@/shared/media';
import {getSupportedAttachment, VideoPlayer} from '@/shared/playback';
import {AudioPlayer} from '@/shared/voice';
import {useTheme} from '@/ui';
import {getCachedDimensions} from '@/ui/display/CacheableImage';

/**
 * Worked out once, when the module loads: a window 800 high gives 480. `PostImage` limits its box
 * to this, and `GroupPostContent` clips any attachment to the same height.
 */
export const POST_MEDIA_MAX_HEIGHT = 0.6 * WINDOW_HEIGHT;

interface Size {
  width: number;
  height: number;
}

/** Assumed until the image's aspect ratio is known. */
const defaultSizes: Record<MediaOrientation, Size> = {
  [MediaOrientation.Portrait]: {width: 3, height: 4},
  [MediaOrientation.Landscape]: {width: 4, height: 3},
  [MediaOrientation.Unknown]: {width: 4, height: 3},
};

interface LayoutProps {
  width: number;
  /** Removes the margin that attachments of posts have. */
  isComment?: boolean;
}

interface GroupPostSupportedMediaProps extends LayoutProps {
  attachment: GroupPostSupportedMediaFragment;
}

/** Shows a placeholder for videos that are being converted, and nothing for unsupported files. */
export function GroupPostSupportedMedia({attachment: file, ...layout}: GroupPostSupportedMediaProps) {
  const {kind, name, thumbnailPath, screenPath} = file;
  const source = getSupportedAttachment(file)?.attachment;
  // Images depend on `thumbnailPath` alone, not on `source`. One without it is also excluded from
  // the next branch, so it ends up rendering nothing.
  if (kind === FileKind.Image && thumbnailPath) {
    return (
      <GroupPostMedia
        {...layout}
        type="image"
        uri={thumbnailPath}
        thumbnailUri={screenPath}
        size={defaultSizes[file.metadata?.mediaOrientation ?? MediaOrientation.Unknown]}
      />
    );
  }
  // The remaining kinds need a public path. A video without one falls through to the conversion
  // placeholder, and other kinds without one show nothing.
  if (source?.publicPath && kind && kind !== FileKind.Image) {
    // Not every source type has a poster field, so the `in` check is needed before reading it.
    const poster = 'posterPublicPath' in source ? source.posterPublicPath : undefined;
    const title = kind === FileKind.Application ? name : undefined;
    return (
      <GroupPostMedia
        {...layout}
        type={fileKindToAttachmentType(kind)}
        uri={source.publicPath}
        thumbnailUri={poster}
        title={title}
      />
    );
  }
  return kind === FileKind.Video ? <VideoConversionPlaceholder /> : null;
}

interface GroupPostMediaProps extends LayoutProps {
  type: AttachmentType | null | undefined;
  uri: string;
  /** A smaller version of an image, or the poster of a video. */
  thumbnailUri?: string | null;
  title?: string | null;
  /** Assumed size of an image that isn't cached. */
  size?: Size;
}

/**
 * A null, undefined or unlisted `type` renders nothing. `size` matters only for images and `title`
 * only for PDFs.
 */
export function GroupPostMedia({type, uri, thumbnailUri, title, size, width, isComment}: GroupPostMediaProps) {
  const {textPrimary, surfaceSecondary} = useTheme().color;
  switch (type) {
    case 'image':
      return <PostImage uri={uri} thumbnailUri={thumbnailUri ?? uri} width={width} initialSize={size} />;
    case 'video':
      // The video box has a ratio of 16:9, as 0.5625 is 9 / 16: a width of 400 gives a height of
      // 225. This height isn't limited here.
      return (
        // Don't open the post when the video is tapped.
        <Pressable accessible={false} tabIndex={-1}>
          <VideoPlayer
            src={uri}
            posterSrc={thumbnailUri ?? undefined}
            style={[styles.square, {height: width * 0.5625}]}
          />
        </Pressable>
      );
    case 'audio':
      return (
        <View style={!isComment && styles.inset}>
          <AudioPlayer source={{uri}} backgroundColor={surfaceSecondary.val} />
        </View>
      );
    case 'pdf':
      return (
        <View style={[styles.chip, !isComment && styles.inset]}>
          <FileChip title={title} uri={uri} fillColor={textPrimary.val} borderColor={textPrimary.val} />
        </View>
      );
    default:
      return null;
  }
}

interface PostImageProps {
  uri: string;
  thumbnailUri: string;
  width: number;
  initialSize?: Size;
}

/**
 * Only applies the actual aspect ratio while off screen, so that visible content never moves. Local images are resized
 * immediately.
 */
function PostImage({uri, thumbnailUri, width, initialSize = defaultSizes.unknown}: PostImageProps) {
  const box = useRef<View>(null);
  // The initial value is read once per mount. Cached dimensions give the right height from the
  // first frame, and otherwise the assumed size holds until an image loads. A new `uri` alone
  // doesn't reset it, which is why the post's content gives its media a key.
  const [size, setSize] = useState(() => getCachedDimensions(thumbnailUri) ?? initialSize);
  const {surfaceTertiary} = useTheme().color;
  const [hasFailed, setHasFailed] = useState(false);
  // At a width of 360, a 4:3 image is 270 high. One of 1000 by 3000 would be 1080 high, so it is
  // cut to the limit and `cover` crops the rest.
  const height = Math.min((width * size.height) / size.width, POST_MEDIA_MAX_HEIGHT);
  const isRemote = uri.startsWith('http');
  // The position is measured after loading, since the row may have been scrolled in the meantime.
  // The result arrives in a callback, and the optional call skips the measurement if the box is
  // gone.
  const updateSize = ({source}: ImageLoadEventData) =>
    box.current?.measureInWindow((_x, top, _width, shownHeight) => {
      // Partly visible counts as visible. A box 270 high with its top at -300 ends at -30, so it
      // is off screen and may change its height. With its top at -200 it still shows 70 and has to
      // keep it.
      const isVisible = top < WINDOW_HEIGHT && top + shownHeight > 0;
      if (!isVisible || !isRemote) setSize(source);
    });
  // The error view takes the same width and height as the image, so a failure doesn't move the
  // content. Retrying clears the flag, which mounts a new preview and starts another load.
  if (hasFailed) {
    const layout = {width, height, backgroundColor: surfaceTertiary.val};
    return <ImageLoadError onRetry={() => setHasFailed(false)} style={layout} />;
  }
  return (
    <View ref={box} style={{width, height}}>
      <MediaPreview
        uri={uri}
        thumbnailUri={thumbnailUri}
        width={width}
        height={height}
        contentFit="cover"
        onLoad={updateSize}
        onError={() => setHasFailed(true)}
        style={styles.square}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  square: {borderRadius: 0},
  inset: {marginHorizontal: 16},
  chip: {flexDirection: 'row'},
});
