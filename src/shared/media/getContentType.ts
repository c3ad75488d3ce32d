const defaultExtensions: Record<string, string> = {image: 'jpeg', video: 'mp4', audio: 'mp4'};

/** Uses the file extension as the subtype ("image/jpg"): the server expects that, not registered MIME types. */
export function getContentType(uri: string, fileType: string) {
  const [, extension = defaultExtensions[fileType]] = /\.([^./]+)$/.exec(uri) ?? [];
  return `${fileType}/${extension}`;
}
