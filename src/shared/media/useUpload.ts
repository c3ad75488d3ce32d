import {useApolloClient} from '@apollo/client/react';
import {atom, useStore} from 'jotai';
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

/** Sent is not stored yet: the bar is full only when the server has confirmed the file. */
const TRANSFER_SHARE = 0.95;

/**
 * Sends files to the server: `const [startUpload, isUploading, {progressAtom, cancel}] = useUpload()`. `startUpload` reports
 * through the request's callbacks and never fails itself. `UploadProgress` shows the third.
 */
export function useUpload({onError: onAnyError}: UploadOptions = {}) {
  const client = useApolloClient();
  const store = useStore();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const [isUploading, setIsUploading] = useState(false);
  // Changes many times a second, so it is read only where it is shown.
  const [progressAtom] = useState(() => atom(0));
  const running = useRef(new Set<AbortController>());
  /** How far each upload is, those included that have ended beside a running one. */
  const parts = useRef(new Map<AbortController, number>());
  const report = (upload: AbortController, part: number) => {
    parts.current.set(upload, part);
    const all = [...parts.current.values()];
    store.set(progressAtom, all.reduce((sum, one) => sum + one, 0) / all.length);
  };

  const startUpload = async (request: UploadRequest) => {
    const {file, fileType, isPublic, metadata, name = null, showUploadError = true, onCompleted, onError} = request;
    const cancellation = new AbortController();
    const {signal} = cancellation;
    const endIfCancelled = () => {
      if (signal.aborted) throw new Error('Cancelled');
    };
    let step: UploadStep = 'startUpload';
    running.current.add(cancellation);
    report(cancellation, 0);
    setIsUploading(true);
    try {
      const contentType = 'uri' in file ? getContentType(file.uri, fileType) : file.contentType;
      const start = await client.mutate({
        mutation: UseUpload_UploadStartDocument,
        variables: {input: {contentType, isPublic, isResumable: false, metadata, name}},
        // An address that nobody uses is no file.
        context: {isRepeatable: true},
      });
      endIfCancelled();
      const {uploadUrl, fileSecret} = start.data?.fileUploadStart ?? {};
      if (!uploadUrl || !fileSecret) throw new Error('The server gave no address for the file');

      const transfer = {
        url: uploadUrl,
        contentType,
        signal,
        onProgress: (part: number) => report(cancellation, part * TRANSFER_SHARE),
        onStep: (next: TransferStep) => {
          step = next;
        },
      };
      if ('uri' in file) await uploadLocalFile(file.uri, transfer);
      else await uploadBlob(file.blob, transfer);
      endIfCancelled();

      step = 'endUpload';
      const end = await client.mutate({
        mutation: UseUpload_UploadEndDocument,
        variables: {fileSecret},
        context: {isRepeatable: true},
      });
      endIfCancelled();
      const fileUploadComplete = end.data?.fileUploadComplete;
      if (!fileUploadComplete) throw new Error('The server did not confirm the file');
      onCompleted({response: {fileUploadComplete}, fileSecret});
    } catch (caught) {
      if (signal.aborted) return;
      const error = caught instanceof Error ? caught : new Error(String(caught));
      const eventId = crashReports.captureException(error, {tags: {module: 'useUpload', step}});
      if (showUploadError) Toast.show({title: `${t('upload_error')}\n${eventId}`, status: 'error'});
      onError?.(error, step);
      onAnyError?.(error);
      console.warn(error);
    } finally {
      running.current.delete(cancellation);
      setIsUploading(running.current.size > 0);
      if (running.current.size > 0) report(cancellation, 1);
      else parts.current.clear();
    }
  };

  /** Ends the uploads that are under way, without a word: neither `onCompleted` nor `onError` is called. */
  const cancel = () => running.current.forEach(upload => upload.abort());

  return [startUpload, isUploading, {progressAtom, cancel}] as const;
}
