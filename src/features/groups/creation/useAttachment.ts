import {useApolloClient} from '@apollo/client/react';

import {useConst} from '@/core/react/useConst';
import {type PickedMedia, uploadFile} from '@/shared/media';
import {copyDimensions} from '@/ui/display/CacheableImage';

/** Uploads the picture, video or sound of a post or a comment: once, however often that has to be sent. */
export function useAttachment() {
  const client = useApolloClient();
  return useConst(() => {
    const uploads = new Map<string, Awaited<ReturnType<typeof uploadFile>>>();
    return {
      upload: async ({uri, type, fileName}: PickedMedia) => {
        const file = {file: {uri}, fileType: type, isPublic: false, name: fileName};
        const upload = uploads.get(uri) ?? (await uploadFile(client, file));
        uploads.set(uri, upload);
        return upload;
      },
      getFileId: (uri: string | undefined) => (uri && uploads.get(uri)?.file.id) || null,
      /** A file that belongs to something can't be sent again. */
      forget: () => uploads.clear(),
    };
  });
}

interface Entry {
  body: string | null;
  author: {isMe: boolean | null} | null;
  attachments: readonly {id: string; screenPath: string | null}[] | null;
}

/** Shows a picture that was just sent in its own shape from the start. Call it before the answer is drawn. */
export function keepShape(media: PickedMedia | null, data: Entry | null | undefined) {
  const shownPath = data?.attachments?.[0]?.screenPath;
  if (media && shownPath) copyDimensions(media.uri, shownPath);
}

/** Whether a post, comment or reply on the server is the one that was sent. */
export const isOwnEntry = (data: Entry | null, body: string, fileId: string | null) =>
  Boolean(data?.author?.isMe) && data?.body === body && (data.attachments?.[0]?.id ?? null) === fileId;
