/** What a request sends: bytes or, on a phone, a file by its local address. */
export type FileContent = Blob | Uint8Array<ArrayBuffer> | {uri: string};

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
