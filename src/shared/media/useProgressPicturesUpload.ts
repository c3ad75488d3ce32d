/*
 * Turns picked pictures, keyed by question, into pairs of question id and file id. Each entry goes
 * through `upload`, which hands the file to `uploadOnce`, reports a failure and rethrows it, so
 * the caller still has to handle the rejection. The resulting pairs keep the order of the entries.
 */
import {useApolloClient} from '@apollo/client/react';
import {useState} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {crashReports} from '@/platform/crashReports';

import type {PickedMedia} from './pickedMedia';
import type {UploadError} from './uploadFile';
import {useUploadOnce} from './useUploadOnce';

interface UploadedPicture {
  questionId: string;
  fileId: string;
}

function reportFailure(error: UploadError) {
  const uploadStep = error.step;
  crashReports.captureMessage(`Failed to check-in progress image: ${error.message}`, {
    tags: {module: 'useProgressPicturesUpload', ignoreBeforeSendChecks: 'true'},
    extra: {error, uploadStep},
  });
  crashReports.captureMessage('Failed to upload progress picture', {
    tags: {module: 'useProgressPicturesUpload'},
    extra: {uploadStep},
  });
}

/**
 * Uploads the progress pictures of a coach's form in parallel. Fails on the first error; a retry skips the pictures
 * that are already uploaded.
 */
export function useProgressPicturesUpload() {
  const client = useApolloClient();
  const {upload: uploadOnce} = useUploadOnce();
  const [isUploading, setIsUploading] = useState(false);

  const upload = async (questionId: string, {uri}: PickedMedia): Promise<UploadedPicture> => {
    try {
      // Uploads are shared by local URL, so two questions with the same picture get the same file
      // id.
      const {file} = await uploadOnce({uri, type: 'image'});
      return {questionId, fileId: file.id};
    } catch (error) {
      // After the login has ended, the error is still rethrown but not reported, as in
      // `uploadFile`.
      if (!hasLoginEnded(client)) reportFailure(error as UploadError);
      throw error;
    }
  };

  /** `pictures` are keyed by question id. */
  const uploadProgressPictures = async (pictures: Record<string, PickedMedia>) => {
    setIsUploading(true);
    try {
      // A rejection doesn't cancel the other uploads. They carry on, and a retry reuses their
      // promises from `uploadOnce`.
      return await Promise.all(Object.entries(pictures).map(([questionId, picture]) => upload(questionId, picture)));
    } finally {
      setIsUploading(false);
    }
  };

  return {uploadProgressPictures, isUploading};
}
