/** As much of `XMLHttpRequest` as the app uses to send a file, on whatever `fetch` the test has. */
export class FetchedRequest {
  status = 0;
  upload: {onprogress?: () => void} = {};
  onload?: () => void;
  onerror?: () => void;
  private giveUp = new AbortController();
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
    fetch(url, {method, headers: this.headers, body, signal: this.giveUp.signal}).then(
      ({status}) => {
        this.status = status;
        this.onload?.();
      },
      () => this.onerror?.(),
    );
  }
  abort() {
    this.giveUp.abort();
  }
}
