const usualEndings: Record<string, string> = {image: 'jpeg', video: 'mp4', audio: 'mp4'};

/** The file's kind with the ending of its address, letter for letter: the server knows endings, not registered types. */
export function getContentType(uri: string, fileType: string) {
  const [, ending = usualEndings[fileType]] = /\.([^./]+)$/.exec(uri) ?? [];
  return `${fileType}/${ending}`;
}
