/*
 * Sorts files into attachment types, either by their API kind or by their MIME type.
 */
import {FileKind} from '@/api/schemaTypes.generated';

export type AttachmentType = 'image' | 'video' | 'pdf' | 'audio';

/**
 * `Record` requires an entry for every `FileKind`, so a new kind doesn't compile without one.
 */
const typeByKind: Record<FileKind, AttachmentType> = {
  [FileKind.Application]: 'pdf',
  [FileKind.Receipt]: 'pdf',
  [FileKind.Image]: 'image',
  [FileKind.Poster]: 'image',
  [FileKind.Video]: 'video',
  [FileKind.Multipart]: 'video',
  [FileKind.Audio]: 'audio',
};

export const fileKindToAttachmentType = (kind: FileKind) => typeByKind[kind];

/**
 * Whatever matches no prefix counts as a video, even "text/plain".
 */
export function mimeTypeToType(mimeType: string): AttachmentType {
  if (mimeType.startsWith('image/')) return 'image';
  if (mimeType.startsWith('application/pdf')) return 'pdf';
  return mimeType.startsWith('audio/') ? 'audio' : 'video';
}
