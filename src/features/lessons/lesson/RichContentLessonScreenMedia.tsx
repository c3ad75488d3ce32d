/*
 * Picks what stands at the top of a lesson page: a player for the first video or audio file if it
 * has a URL, otherwise the cover, otherwise nothing.
 */
import {StyleSheet} from 'react-native';

import {FileKind} from '@/api/schemaTypes.generated';
import {MediaPreview} from '@/shared/media';
import {VideoPlayer} from '@/shared/playback';
import {Image, Stack} from '@/ui';

import defaultCover from '../../../../assets/images/lessons/cover.jpg';
import {isMedia} from '../filterLessons';
import type {LessonPreview} from '../screens';
import {AudioPlayerWithControls} from './AudioPlayerWithControls';
import {MEDIA_HEIGHT, MEDIA_WIDTH} from './pageSize';

/** Shows the video, the audio player on top of the cover, or only the cover. */
export function RichContentLessonScreenMedia({lesson: {name, coverImage, attachments}}: {lesson: LessonPreview}) {
  const media = attachments?.find(isMedia);
  const cover = coverImage?.imagePath;
  // Prefers the converted file, but requires a path for the original too. Without that, the lesson
  // falls back to its cover.
  const url = media?.publicPath && (media.convertedVersion?.publicPath ?? media.publicPath);
  if (url && media.kind === FileKind.Video) {
    // The lesson's own cover goes before the poster of the video. A length of 90 seconds is passed
    // as 90,000 ms, and an unknown one as 0.
    return (
      <VideoPlayer
        src={url}
        posterSrc={cover ?? media.posterPublicPath ?? undefined}
        posterResizeMode="cover"
        durationInMs={(media.metadata?.mediaDurationInSeconds ?? 0) * 1000}
        style={styles.video}
      />
    );
  }
  // Only audio is left here. The bundled cover stands in for a missing one, and dimming it keeps
  // the white controls readable.
  if (url) {
    return (
      <Stack width="100%" backgroundColor="$black" borderRadius="$16" overflow="hidden">
        <Image source={cover ?? defaultCover} contentFit="cover" style={[StyleSheet.absoluteFill, styles.dimmed]} />
        <AudioPlayerWithControls
          source={{uri: url}}
          about={{title: name ?? '', artworkUrl: cover ?? undefined}}
          height={MEDIA_HEIGHT}
        />
      </Stack>
    );
  }
  if (!cover) return null;
  return <MediaPreview uri={cover} width={MEDIA_WIDTH} height={MEDIA_HEIGHT} contentFit="cover" />;
}

const styles = StyleSheet.create({video: {height: MEDIA_HEIGHT, borderRadius: 16}, dimmed: {opacity: 0.55}});
