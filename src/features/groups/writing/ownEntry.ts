import type {PickedMedia} from '@/shared/media';
import {copyDimensions} from '@/ui/display/CacheableImage';

interface Entry {
  body: string | null;
  author: {isMe: boolean | null} | null;
  attachments: readonly {id: string; screenPath: string | null}[] | null;
}

/** Avoids a layout shift when a sent image is displayed. Call it before rendering the response. */
export function cacheUploadDimensions(media: PickedMedia | null, data: Entry | null | undefined) {
  const displayedPath = data?.attachments?.[0]?.screenPath;
  if (media && displayedPath) copyDimensions(media.uri, displayedPath);
}

/** Whether a post, comment or reply from the server is the one that was sent. */
export const isOwnEntry = (data: Entry | null, body: string, fileId: string | null) =>
  Boolean(data?.author?.isMe) && data?.body === body && (data.attachments?.[0]?.id ?? null) === fileId;
