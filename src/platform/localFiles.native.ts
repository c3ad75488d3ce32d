import {Directory, File, Paths, UploadType} from 'expo-file-system';

import type {FileContent, FileUpload} from './localFiles.types';

/** The cache folders for selected media and recordings. */
const COPY_FOLDERS = ['ImagePicker', 'Camera', 'Audio'];

/** Files on the device, identified by their local URI. */
export const localFiles = {
  /** In bytes, or null if the file doesn't exist. */
  getSize: async (uri: string): Promise<number | null> => {
    const file = new File(uri);
    return file.exists ? file.size : null;
  },
  /** Returns only the URI, so the file is streamed during the upload. Long videos don't fit into memory. */
  read: async (uri: string): Promise<FileContent> => {
    if (!new File(uri).exists) throw new Error('The file no longer exists');
    return {uri};
  },
  /** Uploads the file without loading it into memory. Resolves with the HTTP status. */
  upload: async ({uri, url, contentType, onProgress, signal}: FileUpload): Promise<number> => {
    const {status} = await new File(uri).upload(url, {
      httpMethod: 'PUT',
      uploadType: UploadType.BINARY_CONTENT,
      headers: {'Content-Type': contentType},
      onProgress,
      signal,
    });
    return status;
  },
  /** Deletes a file only if it is in the app's cache, never the user's original. */
  removeCopy: (uri: string) => {
    const file = new File(uri);
    if (uri.startsWith(Paths.cache.uri) && file.exists) file.delete();
  },
  removeCopiesBefore: (time: number) => {
    const folders = COPY_FOLDERS.map(name => new Directory(Paths.cache, name)).filter(({exists}) => exists);
    for (const file of folders.flatMap(folder => folder.list())) {
      if (file instanceof File && (file.modificationTime ?? Infinity) < time) file.delete();
    }
  },
};
