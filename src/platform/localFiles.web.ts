import type {FileUpload} from './localFiles.types';

const read = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

export const localFiles = {
  getSize: async (uri: string): Promise<number | null> => (await read(uri)).size,
  read,
  upload: async ({uri, url, contentType}: FileUpload): Promise<number> => {
    const headers = {'Content-Type': contentType};
    const {status} = await fetch(url, {method: 'PUT', headers, body: await read(uri)});
    return status;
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
