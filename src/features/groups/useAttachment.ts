import {useApolloClient} from '@apollo/client/react';

import {useConst} from '@/core/react/useConst';
import {type PickedMedia, uploadFile} from '@/shared/media';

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
      /** What it belonged to is gone, and so is the file. */
      forget: () => uploads.clear(),
    };
  });
}

interface Entry {
  body: string | null;
  author: {isMe: boolean | null} | null;
  attachments: readonly {id: string}[] | null;
}

/** Whether a post, comment or reply on the server is the one that was sent. */
export const isOwnEntry = (data: Entry | null, body: string, fileId: string | null) =>
  Boolean(data?.author?.isMe) && data?.body === body && (data.attachments?.[0]?.id ?? null) === fileId;
