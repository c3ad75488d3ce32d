import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {useMessengerTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {type FileToUpload, type UploadedFile, type UploadError, uploadFile, type UploadStep} from './uploadFile';

interface FinishedUpload {
  response: {fileUploadComplete: UploadedFile['file']};
  /** Names the file to the server until it belongs to something. */
  fileSecret: string;
}

interface UploadRequest extends FileToUpload {
  showUploadError?: boolean;
  onCompleted: (upload: FinishedUpload) => void;
  onError?: (error: Error, step: UploadStep) => void;
}

interface UploadOptions {
  /** Told of every failure, after the request's own `onError`. */
  onError?: (error: Error) => void;
}

/**
 * Sends files to the server: `const [startUpload, isUploading] = useUpload()`. `startUpload` reports through the request's
 * callbacks and never fails itself; once the login is over it tells nobody. Where the file is a step of something longer, await `uploadFile`.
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
      // Nobody is there any more whom it concerns.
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
