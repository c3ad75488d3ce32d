import type {FileUpload} from './localFiles.types';
import {putContent} from './putContent';

const read = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

export const localFiles = {
  getSize: async (uri: string): Promise<number | null> => (await read(uri)).size,
  read,
  upload: async ({uri, ...transfer}: FileUpload): Promise<number> => putContent(await read(uri), transfer),
  removeCopy: (uri: string) => URL.revokeObjectURL(uri.split('#')[0]!),
  /** All of them go with the page. */
  removeCopiesBefore: (_time: number) => undefined,
};

/**
 * A local address for data that the page holds, until the page is left. It ends in the file's name, as on a phone, where the
 * kind of a file is told by its ending.
 */
export function createLocalFile(file: Blob, name: string) {
  const [, subtype = 'bin'] = file.type.split(/[/;]/);
  return `${URL.createObjectURL(file)}#${encodeURIComponent(name.includes('.') ? name : `${name}.${subtype}`)}`;
}
