import type {FileUpload} from './localFiles.types';

const read = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

// The browser's `fetch` doesn't tell how much of a body was sent.
function send(file: Blob, {url, contentType, onProgress, signal}: FileUpload) {
  return new Promise<number>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('PUT', url);
    request.setRequestHeader('Content-Type', contentType);
    request.upload.onprogress = ({loaded, total}) => onProgress?.(total > 0 ? loaded / total : 0);
    request.onload = () => resolve(request.status);
    request.onerror = () => reject(new TypeError('Network request failed'));
    request.onabort = () => reject(signal?.reason as Error);
    signal?.addEventListener('abort', () => request.abort(), {once: true});
    request.send(file);
  });
}

export const localFiles = {
  getSize: async (uri: string): Promise<number | null> => (await read(uri)).size,
  read,
  upload: async (upload: FileUpload): Promise<number> => {
    const file = await read(upload.uri);
    upload.signal?.throwIfAborted();
    return send(file, upload);
  },
};

/**
 * A local address for data that the page holds, until the page is left. It ends in the file's name, as on a phone, where the
 * kind of a file is told by its ending.
 */
export function createLocalFile(file: Blob, name: string) {
  const [, subtype = 'bin'] = file.type.split(/[/;]/);
  return `${URL.createObjectURL(file)}#${encodeURIComponent(name.includes('.') ? name : `${name}.${subtype}`)}`;
}
