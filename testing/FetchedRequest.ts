/** A minimal `XMLHttpRequest` for uploads, based on the test's `fetch`. */
export class FetchedRequest {
  /**
   * Set just before `onload` runs. It stays 0 if the first request fails.
   */
  status = 0;
  upload: {onprogress?: () => void} = {};
  onload?: () => void;
  onerror?: () => void;
  private abortController = new AbortController();
  private request = {method: '', url: ''};
  private headers: Record<string, string> = {};

  open(method: string, url: string) {
    this.request = {method, url};
  }
  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }
  send(body: BodyInit) {
    const {method, url} = this.request;
    // `fetch` also resolves for error statuses, so a 500 calls `onload` with `status` 500. Only a
    // rejection, such as a network failure, calls `onerror`.
    fetch(url, {method, headers: this.headers, body, signal: this.abortController.signal}).then(
      ({status}) => {
        this.status = status;
        this.onload?.();
      },
      () => this.onerror?.(),
    );
  }
  abort() {
    this.abortController.abort();
  }
}
