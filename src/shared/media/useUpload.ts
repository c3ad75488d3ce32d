import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {
  UseUpload_UploadEndDocument,
  type UseUpload_UploadEndMutation,
  UseUpload_UploadStartDocument,
} from '@/api/operations/shared/Upload.generated';
import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import type {FileContent} from '@/platform/localFiles.types';
import {Toast} from '@/ui';

import {getContentType} from './getContentType';
import {type TransferStep, uploadBlob, uploadLocalFile} from './transferFile';

export type UploadStep = 'startUpload' | TransferStep | 'endUpload';

interface FinishedUpload {
  response: {fileUploadComplete: NonNullable<UseUpload_UploadEndMutation['fileUploadComplete']>};
  /** Names the file to the server until it belongs to something. */
  fileSecret: string;
}

export interface UploadRequest {
  /** A file on the device, or data in memory. */
  file: {uri: string} | {blob: FileContent; contentType: string};
  fileType: 'image' | 'video' | 'audio';
  isPublic: boolean;
  metadata?: Record<string, unknown>;
  name?: string | null;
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
 * callbacks and never fails itself.
 */
export function useUpload({onError: onAnyError}: UploadOptions = {}) {
  const client = useApolloClient();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const [isUploading, setIsUploading] = useState(false);
  const runningCount = useRef(0);

  const startUpload = async (request: UploadRequest) => {
    const {file, fileType, isPublic, metadata, name = null, showUploadError = true, onCompleted, onError} = request;
    let step: UploadStep = 'startUpload';
    runningCount.current++;
    setIsUploading(true);
    try {
      const contentType = 'uri' in file ? getContentType(file.uri, fileType) : file.contentType;
      const start = await client.mutate({
        mutation: UseUpload_UploadStartDocument,
        variables: {input: {contentType, isPublic, isResumable: false, metadata, name}},
        // An address that nobody uses is no file.
        context: {isRepeatable: true},
      });
      const {uploadUrl, fileSecret} = start.data?.fileUploadStart ?? {};
      if (!uploadUrl || !fileSecret) throw new Error('The server gave no address for the file');

      const transfer = {
        url: uploadUrl,
        contentType,
        onStep: (next: TransferStep) => {
          step = next;
        },
      };
      if ('uri' in file) await uploadLocalFile(file.uri, transfer);
      else await uploadBlob(file.blob, transfer);

      step = 'endUpload';
      const end = await client.mutate({
        mutation: UseUpload_UploadEndDocument,
        variables: {fileSecret},
        context: {isRepeatable: true},
      });
      const fileUploadComplete = end.data?.fileUploadComplete;
      if (!fileUploadComplete) throw new Error('The server did not confirm the file');
      onCompleted({response: {fileUploadComplete}, fileSecret});
    } catch (caught) {
      const error = caught instanceof Error ? caught : new Error(String(caught));
      const eventId = crashReports.captureException(error, {tags: {module: 'useUpload', step}});
      if (showUploadError) Toast.show({title: `${t('upload_error')}\n${eventId}`, status: 'error'});
      onError?.(error, step);
      onAnyError?.(error);
      console.warn(error);
    } finally {
      runningCount.current--;
      setIsUploading(runningCount.current > 0);
    }
  };

  return [startUpload, isUploading] as const;
}
