/*
 * Keeps uploads in memory, in a map that belongs to one createUploads call. A file is first
 * registered without content under a new secret, then receives its content through that secret,
 * and only after that can it be looked up by the secret. Other lookups use the id of the file,
 * which is a separate value.
 */
import {throwGraphQLError} from './access';
import {now} from './dates';
import {newId} from './ids';
import type {Content} from './media';
import {draw} from './pictures';
import {type File, FileKind} from './resolverTypes.generated';

interface Upload {
  file: File;
  content: Content | null;
}

/** The app requests an upload URL, sends the file there, and refers to it by its secret. */
export function createUploads() {
  const uploads = new Map<string, Upload>();
  // The map is keyed by secret, so finding a file by its id means going through all uploads.
  const byFile = (id: string) => [...uploads.values()].find(({file}) => file.id === id);
  return {
    startUpload(mimeType: string, name: string | null) {
      const secret = newId();
      // Takes the part before the slash, so text/plain is looked up as “text”. A part that isn't a
      // FileKind value becomes 'application'.
      const kind = Object.values(FileKind).find(one => one === mimeType.split('/')[0]) ?? 'application';
      uploads.set(secret, {
        file: {
          id: newId(),
          name: name ?? `upload.${mimeType.split('/')[1]}`,
          mimeType,
          kind,
          createdAt: now(),
          metadata: {},
        },
        content: null,
      });
      return secret;
    },
    receiveUpload(secret: string, content: Content) {
      const upload = uploads.get(secret);
      if (upload) upload.content = content;
      return !!upload;
    },
    uploadedFile(secret: string): File {
      const upload = uploads.get(secret) ?? throwGraphQLError('No such upload', 'NOT_FOUND');
      return upload.content ? upload.file : throwGraphQLError('The file has not been uploaded yet');
    },
    uploadedContent: (fileId: string) => byFile(fileId)?.content ?? null,
    /** An uploaded file or a generated image. */
    fileById(id: string | null | undefined): File | null {
      if (!id) return null;
      // An upload takes precedence over a picture that could be drawn for the same id.
      return byFile(id)?.file ?? (draw(id) ? {id, name: `${id}.svg`, kind: 'image', mimeType: 'image/svg+xml'} : null);
    },
  };
}
