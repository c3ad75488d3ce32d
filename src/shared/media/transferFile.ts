import {localFiles} from '@/platform/localFiles';
import type {FileContent, FileUpload} from '@/platform/localFiles.types';

export type TransferStep = 'fetching-local-file-and-upload' | 'fetching-local-file' | 'uploading';

interface Transfer extends Pick<FileUpload, 'url' | 'contentType'> {
  onStep: (step: TransferStep) => void;
}

function checkStatus(status: number) {
  if (status < 200 || status > 299) throw new Error(`The file was refused with status ${status}`);
}

export async function uploadBlob(body: FileContent, {url, contentType, onStep}: Transfer) {
  onStep('uploading');
  const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body});
  checkStatus(status);
}

/** Sends a file by its local address. Where the phone's own upload fails, the file is read and sent as data. */
export async function uploadLocalFile(uri: string, transfer: Transfer) {
  const {onStep, ...upload} = transfer;
  onStep('fetching-local-file-and-upload');
  try {
    checkStatus(await localFiles.upload({uri, ...upload}));
  } catch (error) {
    console.warn(error);
    onStep('fetching-local-file');
    await uploadBlob(await localFiles.read(uri), transfer);
  }
}
