import type {FileContent, FileTransfer} from './localFiles.types';

/** Sends data by HTTP PUT and gives the status of the answer. Unlike `fetch` it tells how it gets on. */
export const putContent = (body: FileContent, {url, contentType, onProgress, signal}: FileTransfer) =>
  new Promise<number>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('PUT', url);
    request.setRequestHeader('Content-Type', contentType);
    request.upload.onprogress = () => onProgress?.();
    request.onload = () => resolve(request.status);
    // A phone calls a connection that it has waited for in vain a timeout, also where the request has no limit.
    request.onerror = request.ontimeout = () => reject(new TypeError('The file was lost on its way'));
    signal?.addEventListener('abort', () => {
      request.abort();
      reject(new Error('The file was given up'));
    });
    request.send(body as XMLHttpRequestBodyInit);
  });
