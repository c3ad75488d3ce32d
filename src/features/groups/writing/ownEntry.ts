import type {PickedMedia} from '@/shared/media';
import {copyDimensions} from '@/ui/display/CacheableImage';

interface Entry {
  body: string | null;
  author: {isMe: boolean | null} | null;
  attachments: readonly {id: string; screenPath: string | null}[] | null;
}

/** Shows a picture that was just sent in its own shape from the start. Call it before the answer is drawn. */
export function cacheUploadDimensions(media: PickedMedia | null, data: Entry | null | undefined) {
  const shownPath = data?.attachments?.[0]?.screenPath;
  if (media && shownPath) copyDimensions(media.uri, shownPath);
}

/** Whether a post, comment or reply on the server is the one that was sent. */
export const isOwnEntry = (data: Entry | null, body: string, fileId: string | null) =>
  Boolean(data?.author?.isMe) && data?.body === body && (data.attachments?.[0]?.id ?? null) === fileId;
