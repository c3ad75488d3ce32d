import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {crashReports} from '@/platform/crashReports';
import {uploadFile} from '@/shared/media';

/** Sends a picture of the device to the server and gives the file's id. */
export function useUploadRecipeImage() {
  const client = useApolloClient();
  // When saving fails after it, the next try needs no second upload.
  const uploaded = useRef<{uri: string; id: string}>(null);

  const uploadImage = async (uri: string) => {
    if (uploaded.current?.uri === uri) return uploaded.current.id;
    try {
      const {file} = await uploadFile(client, {file: {uri}, fileType: 'image', isPublic: false});
      uploaded.current = {uri, id: file.id};
      return file.id;
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error);
      crashReports.captureMessage(`Failed to upload "Client recipe" image:${message}`, {extra: {error}});
      throw error;
    }
  };
  return {uploadImage};
}
