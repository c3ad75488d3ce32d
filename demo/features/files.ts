import {account} from '../access';
import type {DemoFeature} from '../feature';
import type {Resolvers} from '../resolverTypes.generated';

const resolvers: Resolvers = {
  File: {
    publicPath: ({id}, _, {baseUrl}) => `${baseUrl}/files/${id}`,
    thumbnailPath: ({id, kind}, {width, height, download}, {baseUrl}) => {
      const size = new URLSearchParams(
        Object.entries({width, height, download: download ? 1 : null}).flatMap(([key, value]) =>
          value ? [[key, String(value)]] : [],
        ),
      );
      return `${baseUrl}/${kind === 'video' ? 'posters' : 'files'}/${id}${String(size) && `?${String(size)}`}`;
    },
    posterPublicPath: ({id, kind}, _, {baseUrl}) => (kind === 'video' ? `${baseUrl}/posters/${id}` : null),
    posterThumbnailPath: ({id, kind}, {width, height}, {baseUrl}) =>
      kind === 'video' ? `${baseUrl}/posters/${id}?width=${width ?? 400}&height=${height ?? width ?? 400}` : null,
    filesByKind: (file, {kind}) => (file.kind === kind ? [file] : []),
    // Null during the conversion.
    convertedVersion: file =>
      file.convertedVersion === undefined && (file.kind === 'video' || file.kind === 'audio')
        ? file
        : (file.convertedVersion ?? null),
    metadata: ({metadata}) => metadata ?? {role: 'coachFile'},
  },
  Mutation: {
    fileUploadStart: (_, {input: {contentType, name}}, context) => {
      account(context);
      const fileSecret = context.store.startUpload(contentType, name ?? null);
      return {fileSecret, uploadUrl: `${context.baseUrl}/uploads/${fileSecret}`};
    },
    fileUploadComplete: (_, {input: {fileSecret}}, context) => {
      account(context);
      return context.store.uploadedFile(fileSecret);
    },
  },
};

export const files: DemoFeature = {resolvers};
