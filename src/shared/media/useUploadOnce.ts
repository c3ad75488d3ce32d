import {useApolloClient} from '@apollo/client/react';

import {useConst} from '@/core/react/useConst';

import type {PickedMedia} from './pickedMedia';
import {type UploadedFile, uploadFile} from './uploadFile';

type LocalFile = Pick<PickedMedia, 'uri' | 'type' | 'fileName'>;

/**
 * Uploads what is sent with something else: each file once, however often the save after it fails and is pressed again. Fails
 * with an `UploadError`.
 */
export function useUploadOnce() {
  const client = useApolloClient();
  return useConst(() => {
    /** By their local address. Those under way are among them: another press waits for the same one. */
    const uploads = new Map<string, Promise<UploadedFile>>();
    const fileIds = new Map<string, string>();

    const start = async ({uri, type, fileName}: LocalFile) => {
      try {
        const uploaded = await uploadFile(client, {file: {uri}, fileType: type, isPublic: false, name: fileName});
        fileIds.set(uri, uploaded.file.id);
        return uploaded;
      } catch (error) {
        uploads.delete(uri);
        throw error;
      }
    };

    return {
      upload: (file: LocalFile) => {
        const upload = uploads.get(file.uri) ?? start(file);
        uploads.set(file.uri, upload);
        return upload;
      },
      /** Of a file that has arrived, to know again what was sent with it. */
      getFileId: (uri: string | undefined) => (uri && fileIds.get(uri)) || null,
      /** A file that belongs to something can't be sent again. */
      forget: () => {
        uploads.clear();
        fileIds.clear();
      },
    };
  });
}
