import type {FileUpload} from './localFiles.types';
import {putContent} from './putContent';

const read = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

export const localFiles = {
  getSize: async (uri: string): Promise<number | null> => (await read(uri)).size,
  read,
  upload: async ({uri, ...transfer}: FileUpload): Promise<number> => putContent(await read(uri), transfer),
  removeCopy: (uri: string) => URL.revokeObjectURL(uri.split('#')[0]!),
  /** Browsers delete them when the page closes. */
  removeCopiesBefore: (_time: number) => undefined,
};

/**
 * Creates a URL that is valid until the page closes. It ends with the file name, as on phones, because the app uses the extension
 * to detect the file type.
 */
export function createLocalFile(file: Blob, name: string) {
  const [, subtype = 'bin'] = file.type.split(/[/;]/);
  return `${URL.createObjectURL(file)}#${encodeURIComponent(name.includes('.') ? name : `${name}.${subtype}`)}`;
}
