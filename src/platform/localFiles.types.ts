/** The body of an upload. Only phones support local URIs. */
export type FileContent = Blob | Uint8Array<ArrayBuffer> | {uri: string};

export interface FileTransfer {
  url: string;
  contentType: string;
  /** Called whenever data has been sent. */
  onProgress?: () => void;
  signal?: AbortSignal;
}

export interface FileUpload extends FileTransfer {
  uri: string;
}
