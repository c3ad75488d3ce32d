/*
 * Picks the version of an uploaded file that the app can show or play. Videos and audio files come
 * with several sources, which are matched against the type lists below, while images and other
 * documents are returned whole.
 */
import {FileKind} from '@/api/schemaTypes.generated';

// In order of preference.
export const supportedAudioTypes = ['audio/mp3', 'audio/mp4', 'audio/webm'];
export const supportedVideoTypes = ['video/mp4', 'video/webm', 'video/mov'];
export const supportedMimeTypes = new Set([...supportedAudioTypes, ...supportedVideoTypes]);

/**
 * Matches the whole string, so a type with parameters such as `audio/webm;codecs=opus` isn't
 * found.
 */
export const isSupportedAttachment = (mimeType: string) => supportedMimeTypes.has(mimeType);

interface Source {
  mimeType?: string | null;
}

/**
 * Types are the outer loop, so their order wins over that of the sources: from WebM and MP4, MP4
 * is returned. Null or empty sources give undefined.
 */
function getMostSupported<Rendition extends Source>(sources: readonly Rendition[] | null | undefined, types: string[]) {
  for (const type of types) {
    const source = sources?.find(({mimeType}) => mimeType === type);
    if (source) return source;
  }
  return undefined;
}

/** Returns undefined while the server is still converting the file. */
export const getMostSupportedVideo = <Rendition extends Source>(sources: readonly Rendition[] | null | undefined) =>
  getMostSupported(sources, supportedVideoTypes);

export const getMostSupportedAudio = <Rendition extends Source>(sources: readonly Rendition[] | null | undefined) =>
  getMostSupported(sources, supportedAudioTypes);

interface Attachment<Video, Audio> {
  kind?: FileKind | null;
  videoSources?: readonly Video[] | null;
  audioSources?: readonly Audio[] | null;
}

/** Returns the best version of a video or audio file, or the file itself. Undefined for unsupported kinds. */
export function getSupportedAttachment<
  Video extends Source,
  Audio extends Source,
  File extends Attachment<Video, Audio>,
>(file: File & Attachment<Video, Audio>) {
  switch (file.kind) {
    case FileKind.Video:
      // `kind` is set even if no source matches, which tells an unconverted file from an
      // unsupported one.
      return {kind: file.kind, attachment: getMostSupportedVideo<Video>(file.videoSources)};
    case FileKind.Audio:
      return {kind: file.kind, attachment: getMostSupportedAudio<Audio>(file.audioSources)};
    case FileKind.Image:
    case FileKind.Application:
      return {kind: file.kind, attachment: file};
    default:
      return undefined;
  }
}
