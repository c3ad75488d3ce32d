import {useState} from 'react';

import {crashReports} from '@/platform/crashReports';

import type {PickedMedia} from './pickedMedia';
import {type UploadStep, useUpload} from './useUpload';

interface UploadedPicture {
  questionId: string;
  fileId: string;
}

function reportFailure(error: Error, uploadStep: UploadStep) {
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
  const [startUpload] = useUpload();
  const [isUploading, setIsUploading] = useState(false);

  const upload = (questionId: string, file: PickedMedia) =>
    new Promise<UploadedPicture>((resolve, reject) => {
      void startUpload({
        file,
        fileType: 'image',
        isPublic: false,
        showUploadError: false,
        onCompleted: ({response}) => resolve({questionId, fileId: response.fileUploadComplete.id}),
        onError: (error, step) => {
          reportFailure(error, step);
          reject(error);
        },
      });
    });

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
