/*
 * Tells media from PDFs among a message's attachments, by file kind and by MIME type respectively,
 * and finds the URL of a photo.
 */
import {FileKind} from '@/api/schemaTypes.generated';

import type {ChatMessage} from '../model/chatItem.types';

export type Attachment = NonNullable<ChatMessage['attachments']>[number];

const MEDIA: unknown[] = [FileKind.Image, FileKind.Video, FileKind.Audio];

export const hasMedia = ({attachments}: ChatMessage) => Boolean(attachments?.some(({kind}) => MEDIA.includes(kind)));

export const getPdfs = ({attachments}: ChatMessage) =>
  attachments?.filter(({mimeType}) => mimeType === 'application/pdf') ?? [];

/** Undefined until the server has processed the image. */
export function getPhotoUrl({kind, image}: Attachment) {
  // A missing `image` counts as not ready. An empty list passes `every`, but has no first entry,
  // so the result is still undefined.
  const isReady = image?.every(({imagePath, downloadLink}) => imagePath && downloadLink);
  return kind === FileKind.Image && isReady ? image?.[0]?.imagePath : undefined;
}
