import {useApolloClient} from '@apollo/client/react';
import {useState} from 'react';

import {crashReports} from '@/platform/crashReports';

import type {PickedMedia} from './pickedMedia';
import {type UploadError, uploadFile} from './uploadFile';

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

/** Uploads the progress pictures of a coach's form side by side. Fails with the first picture that fails. */
export function useProgressPicturesUpload() {
  const client = useApolloClient();
  const [isUploading, setIsUploading] = useState(false);

  const upload = async (questionId: string, picture: PickedMedia): Promise<UploadedPicture> => {
    try {
      const {file} = await uploadFile(client, {file: picture, fileType: 'image', isPublic: false});
      return {questionId, fileId: file.id};
    } catch (error) {
      reportFailure(error as UploadError);
      throw error;
    }
  };

  /** Takes the pictures by the id of their question. */
  const uploadProgressPictures = async (pictures: Record<string, PickedMedia>) => {
    setIsUploading(true);
    try {
      return await Promise.all(Object.entries(pictures).map(([questionId, picture]) => upload(questionId, picture)));
    } finally {
      setIsUploading(false);
    }
  };

  return {uploadProgressPictures, isUploading};
}
