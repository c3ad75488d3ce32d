/*
 * Uploads a recipe's photo and passes on the file's id. Failures are rethrown, so callers stop
 * before sending a mutation without the photo.
 */
import {useApolloClient} from '@apollo/client/react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {crashReports} from '@/platform/crashReports';
import {useUploadOnce} from '@/shared/media';

/** Uploads a local image and returns the file's ID. */
export function useUploadRecipeImage() {
  const client = useApolloClient();
  const {upload} = useUploadOnce();

  const uploadImage = async (uri: string) => {
    try {
      const {file} = await upload({uri, type: 'image'});
      return file.id;
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error);
      // An upload that fails once the login has ended isn't reported, but the caller still gets
      // the error.
      if (!hasLoginEnded(client))
        crashReports.captureMessage(`Failed to upload "Client recipe" image:${message}`, {extra: {error}});
      throw error;
    }
  };
  return {uploadImage};
}
