import {StyleSheet} from 'react-native';

import {FileKind} from '@/api/schemaTypes.generated';
import {MediaPreview} from '@/shared/media';
import {VideoPlayer} from '@/shared/playback';
import {Image, Stack} from '@/ui';

import defaultCover from '../../../../assets/images/lessons/cover.jpg';
import {isMedia} from '../chosenLessons';
import type {LessonPreview} from '../screens';
import {AudioPlayerWithControls} from './AudioPlayerWithControls';
import {MEDIA_HEIGHT, MEDIA_WIDTH} from './pageSize';

/** The lesson's video, its sound over the cover, or the cover alone. */
export function RichContentLessonScreenMedia({lesson: {name, coverImage, attachments}}: {lesson: LessonPreview}) {
  const media = attachments?.find(isMedia);
  const cover = coverImage?.imagePath;
  const address = media?.publicPath && (media.convertedVersion?.publicPath ?? media.publicPath);
  if (address && media.kind === FileKind.Video) {
    return (
      <VideoPlayer
        src={address}
        posterSrc={cover ?? media.posterPublicPath ?? undefined}
        posterResizeMode="cover"
        durationInMs={(media.metadata?.mediaDurationInSeconds ?? 0) * 1000}
        style={styles.video}
      />
    );
  }
  if (address) {
    return (
      <Stack width="100%" backgroundColor="$black" borderRadius="$16" overflow="hidden">
        <Image source={cover ?? defaultCover} contentFit="cover" style={[StyleSheet.absoluteFill, styles.dimmed]} />
        <AudioPlayerWithControls
          source={{uri: address}}
          about={{title: name ?? '', pictureUrl: cover ?? undefined}}
          height={MEDIA_HEIGHT}
        />
      </Stack>
    );
  }
  if (!cover) return null;
  return <MediaPreview uri={cover} width={MEDIA_WIDTH} height={MEDIA_HEIGHT} contentFit="cover" />;
}

const styles = StyleSheet.create({video: {height: MEDIA_HEIGHT, borderRadius: 16}, dimmed: {opacity: 0.55}});
