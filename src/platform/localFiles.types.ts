/** A file's bytes, as a request takes them. */
export type FileContent = Blob | Uint8Array<ArrayBuffer>;

export interface FileUpload {
  /** The local address. */
  uri: string;
  url: string;
  contentType: string;
}
