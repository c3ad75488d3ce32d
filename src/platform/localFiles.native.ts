import {Directory, File, Paths, UploadType} from 'expo-file-system';

import type {FileContent, FileUpload} from './localFiles.types';

/** Where the library, the cameras and the microphone leave this app's own copies. */
const COPY_FOLDERS = ['ImagePicker', 'Camera', 'Audio'];

/** Files on the phone, by their local address. */
export const localFiles = {
  /** In bytes; null when there is no such file. */
  getSize: async (uri: string): Promise<number | null> => {
    const file = new File(uri);
    return file.exists ? file.size : null;
  },
  /** The phone reads the file while it goes out: a video of some minutes has no room in memory. */
  read: async (uri: string): Promise<FileContent> => {
    if (!new File(uri).exists) throw new Error('The file is gone');
    return {uri};
  },
  /** Sends the file's bytes without reading them into memory, and gives the HTTP status of the answer. */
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
  /** Deletes what was copied or filmed for the app, never somebody's original. */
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
