import {localFiles} from '@/platform/localFiles';
import type {FileContent, FileTransfer} from '@/platform/localFiles.types';
import {putContent} from '@/platform/putContent';

export type TransferStep = 'fetching-local-file-and-upload' | 'fetching-local-file' | 'uploading';

interface Transfer extends Pick<FileTransfer, 'url' | 'contentType'> {
  onStep: (step: TransferStep) => void;
}

function checkStatus(status: number) {
  if (status < 200 || status > 299) throw new Error(`The file was refused with status ${status}`);
}

const TICK_MS = 5000;
/** A minute. Counted in ticks, since a phone that sleeps neither sends nor ticks. */
const MAX_IDLE_TICKS = 12;

class StalledError extends Error {}

/** Gives a transfer up on which nothing has moved for a minute: some lines neither answer nor break. */
async function whileMoving(send: (watch: Required<Pick<FileTransfer, 'onProgress' | 'signal'>>) => Promise<number>) {
  const givingUp = new AbortController();
  let quietTicks = 0;
  let timer: ReturnType<typeof setInterval> | undefined;
  const stall = new Promise<never>((_resolve, reject) => {
    timer = setInterval(() => {
      if (++quietTicks < MAX_IDLE_TICKS) return;
      reject(new StalledError('Nothing of the file has moved for a minute'));
      givingUp.abort();
    }, TICK_MS);
  });
  const onProgress = () => {
    quietTicks = 0;
  };
  try {
    checkStatus(await Promise.race([send({onProgress, signal: givingUp.signal}), stall]));
  } finally {
    clearInterval(timer);
  }
}

export async function uploadBlob(body: FileContent, {onStep, ...transfer}: Transfer) {
  onStep('uploading');
  await whileMoving(watch => putContent(body, {...transfer, ...watch}));
}

/** Sends a file by its local address. Where the phone's own upload fails, the file is read and sent as data. */
export async function uploadLocalFile(uri: string, transfer: Transfer) {
  const {onStep, ...upload} = transfer;
  onStep('fetching-local-file-and-upload');
  try {
    await whileMoving(watch => localFiles.upload({uri, ...upload, ...watch}));
  } catch (error) {
    // It is the line that stands still: the other way would take another minute.
    if (error instanceof StalledError) throw error;
    console.warn(error);
    onStep('fetching-local-file');
    await uploadBlob(await localFiles.read(uri), transfer);
  }
}
