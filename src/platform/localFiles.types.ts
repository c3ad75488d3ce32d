/** A file's bytes, as a request takes them. */
export type FileContent = Blob | Uint8Array<ArrayBuffer>;

export interface FileTransfer {
  url: string;
  contentType: string;
  /** Called whenever more of it has gone out. */
  onProgress?: () => void;
  /** Gives it up. */
  signal?: AbortSignal;
}

export interface FileUpload extends FileTransfer {
  /** The local address. */
  uri: string;
}
