import {localFiles} from '@/platform/localFiles';
import type {FileContent, FileUpload} from '@/platform/localFiles.types';

export type TransferStep = 'fetching-local-file-and-upload' | 'fetching-local-file' | 'uploading';

interface Transfer extends Omit<FileUpload, 'uri'> {
  onStep: (step: TransferStep) => void;
}

function checkStatus(status: number) {
  if (status < 200 || status > 299) throw new Error(`The file was refused with status ${status}`);
}

export async function uploadBlob(body: FileContent, {url, contentType, signal, onStep}: Transfer) {
  onStep('uploading');
  const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body, signal});
  checkStatus(status);
}

/** Sends a file by its local address. Where the phone's own upload fails, the file is read and sent as data. */
export async function uploadLocalFile(uri: string, transfer: Transfer) {
  const {onStep, ...upload} = transfer;
  onStep('fetching-local-file-and-upload');
  try {
    checkStatus(await localFiles.upload({uri, ...upload}));
  } catch (error) {
    if (upload.signal?.aborted) throw error;
    console.warn(error);
    // Nothing of it has arrived, and what follows can't tell how far it is.
    upload.onProgress?.(0);
    onStep('fetching-local-file');
    await uploadBlob(await localFiles.read(uri), transfer);
  }
}
