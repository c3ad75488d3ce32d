import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {useMessengerTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {type FileToUpload, type UploadedFile, type UploadError, uploadFile, type UploadStep} from './uploadFile';

interface FinishedUpload {
  response: {fileUploadComplete: UploadedFile['file']};
  /** Identifies the file until it is attached to something. */
  fileSecret: string;
}

interface UploadRequest extends FileToUpload {
  showUploadError?: boolean;
  onCompleted: (upload: FinishedUpload) => void;
  onError?: (error: Error, step: UploadStep) => void;
}

interface UploadOptions {
  /** Called for every failure, after the request's own `onError`. */
  onError?: (error: Error) => void;
}

/**
 * `const [startUpload, isUploading] = useUpload()`. `startUpload` reports through callbacks and never throws. After
 * logout it calls none. Use `uploadFile` if the upload is one step of a longer operation.
 */
export function useUpload({onError: onAnyError}: UploadOptions = {}) {
  const client = useApolloClient();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const [isUploading, setIsUploading] = useState(false);
  const runningCount = useRef(0);

  const startUpload = async ({showUploadError = true, onCompleted, onError, ...file}: UploadRequest) => {
    runningCount.current++;
    setIsUploading(true);
    try {
      const uploaded = await uploadFile(client, file);
      onCompleted({response: {fileUploadComplete: uploaded.file}, fileSecret: uploaded.fileSecret});
    } catch (caught) {
      // The user has logged out.
      if (hasLoginEnded(client)) return;
      const error = caught as UploadError;
      if (showUploadError) Toast.show({title: `${t('upload_error')}\n${error.eventId}`, status: 'error'});
      onError?.(error, error.step);
      onAnyError?.(error);
    } finally {
      runningCount.current--;
      setIsUploading(runningCount.current > 0);
    }
  };

  return [startUpload, isUploading] as const;
}
