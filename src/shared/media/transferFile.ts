import {localFiles} from '@/platform/localFiles';
import type {FileContent, FileTransfer} from '@/platform/localFiles.types';
import {putContent} from '@/platform/putContent';

export type TransferStep = 'fetching-local-file-and-upload' | 'fetching-local-file' | 'uploading';

interface Transfer extends Pick<FileTransfer, 'url' | 'contentType'> {
  onStep: (step: TransferStep) => void;
}

function assertSuccess(status: number) {
  if (status < 200 || status > 299) throw new Error(`Upload failed with status ${status}`);
}

const TICK_MS = 5000;
/** One minute. Counting ticks instead of time ignores the time that the phone was asleep. */
const MAX_IDLE_TICKS = 12;

class StalledError extends Error {}

/** Fails an upload that has made no progress for a minute. Some connections hang without an error. */
async function withStallTimeout(
  send: (watch: Required<Pick<FileTransfer, 'onProgress' | 'signal'>>) => Promise<number>,
) {
  const abortController = new AbortController();
  let idleTicks = 0;
  let timer: ReturnType<typeof setInterval> | undefined;
  const stalled = new Promise<never>((_resolve, reject) => {
    timer = setInterval(() => {
      if (++idleTicks < MAX_IDLE_TICKS) return;
      reject(new StalledError('The upload made no progress for a minute'));
      abortController.abort();
    }, TICK_MS);
  });
  const onProgress = () => {
    idleTicks = 0;
  };
  try {
    assertSuccess(await Promise.race([send({onProgress, signal: abortController.signal}), stalled]));
  } finally {
    clearInterval(timer);
  }
}

export async function uploadBlob(body: FileContent, {onStep, ...transfer}: Transfer) {
  onStep('uploading');
  await withStallTimeout(watch => putContent(body, {...transfer, ...watch}));
}

/** Uploads a local file. If the native upload fails, reads the file and uploads its content instead. */
export async function uploadLocalFile(uri: string, transfer: Transfer) {
  const {onStep, ...upload} = transfer;
  onStep('fetching-local-file-and-upload');
  try {
    await withStallTimeout(watch => localFiles.upload({uri, ...upload, ...watch}));
  } catch (error) {
    // The connection is stalled, so the fallback would only hang for another minute.
    if (error instanceof StalledError) throw error;
    console.warn(error);
    onStep('fetching-local-file');
    await uploadBlob(await localFiles.read(uri), transfer);
  }
}
