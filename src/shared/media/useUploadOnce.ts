import {useApolloClient} from '@apollo/client/react';

import {useConst} from '@/core/react/useConst';

import type {PickedMedia} from './pickedMedia';
import {type UploadedFile, uploadFile} from './uploadFile';

type LocalFile = Pick<PickedMedia, 'uri' | 'type' | 'fileName'>;

/** Uploads each file once, even if the user retries the save that it belongs to. Throws an `UploadError` on failure. */
export function useUploadOnce() {
  const client = useApolloClient();
  return useConst(() => {
    /** By local URL, including pending uploads, so that a second tap waits for the first upload. */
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
      /** Used to check whether the server has already saved an item with this file. */
      getFileId: (uri: string | undefined) => (uri && fileIds.get(uri)) || null,
      /** Call this once the files are attached to something. They can't be attached twice. */
      clearUploads: () => {
        uploads.clear();
        fileIds.clear();
      },
    };
  });
}
