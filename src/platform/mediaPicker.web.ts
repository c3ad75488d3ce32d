/*
 * Picks media in the browser with a file input that is never added to the page. Library and camera
 * both go through `chooseFile` and differ only in the accepted types.
 */
import {createLocalFile} from './localFiles.web';
import type {CameraOptions, LibraryOptions, MediaAsset, MediaTypes} from './mediaPicker.types';

const accepted: Record<MediaTypes, string> = {images: 'image/*', videos: 'video/*', all: 'image/*,video/*'};

function chooseFile(accept: string) {
  return new Promise<MediaAsset | null>(resolve => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    input.oncancel = () => resolve(null);
    input.onchange = () => {
      const file = input.files?.[0];
      if (!file) return resolve(null);
      const {name, size, type: mimeType} = file;
      // A file whose type the browser doesn't know has an empty `mimeType` and counts as an image.
      const type = mimeType.startsWith('video/') ? 'video' : 'image';
      resolve({uri: createLocalFile(file, name), type, fileName: name, fileSize: size, mimeType});
    };
    // Browsers open the dialog only shortly after a user's action, so call this directly from a
    // press.
    input.click();
  });
}

export const mediaPicker = {
  openLibrary: ({mediaTypes}: LibraryOptions) => chooseFile(accepted[mediaTypes]),
  openCamera: ({kind}: CameraOptions) => chooseFile(`${kind}/*`),
  /** Not needed, because the file dialog closes with the page. */
  getPendingResult: async (_since: number): Promise<MediaAsset | null> => null,
};
