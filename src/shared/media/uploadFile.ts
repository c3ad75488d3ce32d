import type {ApolloClient} from '@apollo/client';

import {
  UseUpload_UploadEndDocument,
  type UseUpload_UploadEndMutation,
  UseUpload_UploadStartDocument,
} from '@/api/operations/shared/Upload.generated';
import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {crashReports} from '@/platform/crashReports';
import type {FileContent} from '@/platform/localFiles.types';

import {getContentType} from './getContentType';
import {type TransferStep, uploadBlob, uploadLocalFile} from './transferFile';

export type UploadStep = 'startUpload' | TransferStep | 'endUpload';

export interface FileToUpload {
  file: {uri: string} | {blob: FileContent; contentType: string};
  fileType: 'image' | 'video' | 'audio';
  isPublic: boolean;
  metadata?: Record<string, unknown>;
  name?: string | null;
}

export interface UploadedFile {
  file: NonNullable<UseUpload_UploadEndMutation['fileUploadComplete']>;
  /** Identifies the file until it is attached to something. */
  fileSecret: string;
}

/**
 * Already reported to support, unless the login has ended. Has no `cause`: a network error there would mean that the
 * server may have applied the change, but a failed upload changes nothing.
 */
export class UploadError extends Error {
  constructor(
    cause: unknown,
    readonly step: UploadStep,
    /** Displayed to the user as a reference for support. */
    readonly eventId: string,
  ) {
    super(cause instanceof Error ? cause.message : String(cause));
  }
}

/** Throws an `UploadError` on failure. */
export async function uploadFile(
  client: ApolloClient,
  {file, fileType, isPublic, metadata, name = null}: FileToUpload,
): Promise<UploadedFile> {
  let step: UploadStep = 'startUpload';
  try {
    const contentType = 'uri' in file ? getContentType(file.uri, fileType) : file.contentType;
    const start = await client.mutate({
      mutation: UseUpload_UploadStartDocument,
      variables: {input: {contentType, isPublic, isResumable: false, metadata, name}},
      // Safe to retry: an unused upload URL creates no file.
      context: {canRetry: true},
    });
    const {uploadUrl, fileSecret} = start.data?.fileUploadStart ?? {};
    if (!uploadUrl || !fileSecret) throw new Error('The response has no upload URL');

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
      context: {canRetry: true},
    });
    const uploaded = end.data?.fileUploadComplete;
    if (!uploaded) throw new Error('The server did not confirm the upload');
    return {file: uploaded, fileSecret};
  } catch (error) {
    if (hasLoginEnded(client)) throw new UploadError(error, step, '');
    console.warn(error);
    throw new UploadError(error, step, crashReports.captureException(error, {tags: {module: 'useUpload', step}}));
  }
}
