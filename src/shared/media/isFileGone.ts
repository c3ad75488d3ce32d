import {localFiles} from '@/platform/localFiles';

/** Phones clear away what apps have put aside: a draft may outlive its picture. */
export const isFileGone = async (uri: string) => (await localFiles.getSize(uri).catch(() => null)) === null;
