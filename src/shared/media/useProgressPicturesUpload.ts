import {useRef, useState} from 'react';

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

/**
 * Uploads the progress pictures of a coach's form side by side. Fails with the first picture that fails, and when it is
 * cancelled: the form can then be sent without them. `UploadProgress` shows `progress`.
 */
export function useProgressPicturesUpload() {
  const [startUpload, , {progressAtom, cancel: cancelUploads}] = useUpload();
  const [isUploading, setIsUploading] = useState(false);
  const giveUp = useRef<(reason: Error) => void>(undefined);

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
    const cancelled = new Promise<never>((_resolve, reject) => {
      giveUp.current = reject;
    });
    const uploads = Object.entries(pictures).map(([questionId, picture]) => upload(questionId, picture));
    try {
      return await Promise.race([Promise.all(uploads), cancelled]);
    } finally {
      setIsUploading(false);
    }
  };

  const cancel = () => {
    cancelUploads();
    giveUp.current?.(new Error('Cancelled'));
  };

  return {uploadProgressPictures, isUploading, progress: {progressAtom, cancel}};
}
