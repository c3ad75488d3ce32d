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

/** No attachment is drawn higher. */
export const POST_MEDIA_MAX_HEIGHT = 0.6 * WINDOW_HEIGHT;

interface Shape {
  width: number;
  height: number;
}

/** As phones take photos. It stands for a photo's own shape until that is known. */
const usualShapes: Record<MediaOrientation, Shape> = {
  [MediaOrientation.Portrait]: {width: 3, height: 4},
  [MediaOrientation.Landscape]: {width: 4, height: 3},
  [MediaOrientation.Unknown]: {width: 4, height: 3},
};

interface Look {
  width: number;
  /** Flush with the text of a comment; in a post there is a margin. */
  isComment?: boolean;
}

interface GroupPostSupportedMediaProps extends Look {
  attachment: GroupPostSupportedMediaFragment;
}

/** What can be shown of a file: a video that is still being converted says so, other kinds show nothing. */
export function GroupPostSupportedMedia({attachment: file, ...look}: GroupPostSupportedMediaProps) {
  const {kind, name, thumbnailPath, screenPath} = file;
  const source = getSupportedAttachment(file)?.attachment;
  if (kind === FileKind.Image && thumbnailPath) {
    return (
      <GroupPostMedia
        {...look}
        type="image"
        uri={thumbnailPath}
        thumbnailUri={screenPath}
        shape={usualShapes[file.metadata?.mediaOrientation ?? MediaOrientation.Unknown]}
      />
    );
  }
  if (source?.publicPath && kind && kind !== FileKind.Image) {
    const poster = 'posterPublicPath' in source ? source.posterPublicPath : undefined;
    const title = kind === FileKind.Application ? name : undefined;
    return (
      <GroupPostMedia
        {...look}
        type={fileKindToAttachmentType(kind)}
        uri={source.publicPath}
        thumbnailUri={poster}
        title={title}
      />
    );
  }
  return kind === FileKind.Video ? <VideoConversionPlaceholder /> : null;
}

interface GroupPostMediaProps extends Look {
  type: AttachmentType | null | undefined;
  uri: string;
  /** A smaller picture to show inside the screen, or a video's poster. */
  thumbnailUri?: string | null;
  title?: string | null;
  /** Of a picture that nobody has seen yet. */
  shape?: Shape;
}

/** A picture, a video, a sound or a document inside a post. */
export function GroupPostMedia({type, uri, thumbnailUri, title, shape, width, isComment}: GroupPostMediaProps) {
  const {textPrimary, surfaceSecondary} = useTheme().color;
  switch (type) {
    case 'image':
      return <Picture uri={uri} thumbnailUri={thumbnailUri ?? uri} width={width} likelyShape={shape} />;
    case 'video':
      return (
        // A press on the video doesn't open the post.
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

interface PictureProps {
  uri: string;
  thumbnailUri: string;
  width: number;
  likelyShape?: Shape;
}

/** In its own shape. One that comes from the server takes it while it is out of sight: what somebody reads never moves. */
function Picture({uri, thumbnailUri, width, likelyShape = usualShapes.unknown}: PictureProps) {
  const box = useRef<View>(null);
  const [shape, setShape] = useState(() => getCachedDimensions(thumbnailUri) ?? likelyShape);
  const {surfaceTertiary} = useTheme().color;
  const [hasFailed, setHasFailed] = useState(false);
  const height = Math.min((width * shape.height) / shape.width, POST_MEDIA_MAX_HEIGHT);
  const isRemote = uri.startsWith('http');
  const takeShape = ({source}: ImageLoadEventData) =>
    box.current?.measureInWindow((_x, top, _width, shownHeight) => {
      const isInSight = top < WINDOW_HEIGHT && top + shownHeight > 0;
      if (!isInSight || !isRemote) setShape(source);
    });
  if (hasFailed) {
    const look = {width, height, backgroundColor: surfaceTertiary.val};
    return <ImageLoadError onRetry={() => setHasFailed(false)} style={look} />;
  }
  return (
    <View ref={box} style={{width, height}}>
      <MediaPreview
        uri={uri}
        thumbnailUri={thumbnailUri}
        width={width}
        height={height}
        contentFit="cover"
        onLoad={takeShape}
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
