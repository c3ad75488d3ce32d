import type {FileContent, FileTransfer} from './localFiles.types';

/** Uploads data and resolves with the HTTP status. Uses `XMLHttpRequest`, because `fetch` doesn't report upload progress. */
export const putContent = (body: FileContent, {url, contentType, onProgress, signal}: FileTransfer) =>
  new Promise<number>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('PUT', url);
    request.setRequestHeader('Content-Type', contentType);
    request.upload.onprogress = () => onProgress?.();
    request.onload = () => resolve(request.status);
    // Phones report failed connections as a timeout, even if the request has none.
    request.onerror = request.ontimeout = () => reject(new TypeError('The upload failed'));
    signal?.addEventListener('abort', () => {
      request.abort();
      reject(new Error('The upload was cancelled'));
    });
    request.send(body as XMLHttpRequestBodyInit);
  });
