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
  /** A file on the device, or data in memory. */
  file: {uri: string} | {blob: FileContent; contentType: string};
  fileType: 'image' | 'video' | 'audio';
  isPublic: boolean;
  metadata?: Record<string, unknown>;
  name?: string | null;
}

export interface UploadedFile {
  file: NonNullable<UseUpload_UploadEndMutation['fileUploadComplete']>;
  /** Names the file to the server until it belongs to something. */
  fileSecret: string;
}

/**
 * Support has been told of it, unless the login is over. It has no `cause`: a request that was lost on its way leaves open what the
 * server holds, while a file that didn't get there has changed nothing.
 */
export class UploadError extends Error {
  constructor(
    cause: unknown,
    readonly step: UploadStep,
    /** For the user to name to support. */
    readonly eventId: string,
  ) {
    super(cause instanceof Error ? cause.message : String(cause));
  }
}

/** Sends a file to the server. Fails with an `UploadError`. */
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
      // An address that nobody uses is no file.
      context: {canRetry: true},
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
      context: {canRetry: true},
    });
    const uploaded = end.data?.fileUploadComplete;
    if (!uploaded) throw new Error('The server did not confirm the file');
    return {file: uploaded, fileSecret};
  } catch (error) {
    if (hasLoginEnded(client)) throw new UploadError(error, step, '');
    console.warn(error);
    throw new UploadError(error, step, crashReports.captureException(error, {tags: {module: 'useUpload', step}}));
  }
}
