import {localFiles} from '@/platform/localFiles';

/** Phones can delete cached files while a draft still refers to them. */
export const isFileMissing = async (uri: string) => (await localFiles.getSize(uri).catch(() => null)) === null;
