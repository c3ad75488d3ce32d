/*
 * Stacks the attachments of a message in their given order and picks a view by file kind. Videos
 * and audio go to their players. Anything else is tried as a photo, and a file for which
 * `getPhotoUrl` finds no URL, such as an image still being processed, draws nothing.
 */
import {StyleSheet, View} from 'react-native';

import {FileKind} from '@/api/schemaTypes.generated';
import {getMostSupportedAudio} from '@/shared/playback';
import {AudioPlayer} from '@/shared/voice';
import {useTheme} from '@/ui';

import type {MessageItemProps} from '../model/chatItem.types';
import {type Attachment, getPhotoUrl} from './attachments';
import {MessagePhoto} from './MessagePhoto';
import {MessageVideo} from './MessageVideo';

export const MessageMedia = ({message, isOwn}: MessageItemProps) => (
  <View style={styles.media}>
    {message.attachments?.map(file => {
      if (file.kind === FileKind.Video)
        return <MessageVideo key={file.id} message={message} isOwn={isOwn} video={file} />;
      if (file.kind === FileKind.Audio) return <VoiceMemo key={file.id} file={file} isOwn={isOwn} />;
      const photo = getPhotoUrl(file);
      return photo ? <MessagePhoto key={file.id} uri={photo} /> : null;
    })}
  </View>
);

function VoiceMemo({file, isOwn}: {file: Attachment; isOwn: boolean}) {
  const {white, borderPrimary, surfaceInvert, surfaceTertiary, chatBubbleBackground, textPrimary} = useTheme().color;
  const uri = getMostSupportedAudio(file.audioSources)?.publicPath;
  const background = (isOwn ? chatBubbleBackground : surfaceTertiary).val;
  // Either no source was found or the source has no public path. The player needs a URL, so the
  // memo is left out. The hooks above have already run, which keeps their order the same on every
  // render.
  if (!uri) return null;
  return (
    <AudioPlayer
      source={{uri}}
      playedColor={surfaceInvert.val}
      unPlayedColor={(isOwn ? white : borderPrimary).val}
      backgroundColor={background}
      durationColor={background}
      durationTextColor={textPrimary.val}
    />
  );
}

const styles = StyleSheet.create({media: {gap: 4}});
