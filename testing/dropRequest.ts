/** Loses the next request with this mutation before it reaches the server. */
export function dropRequest(mutation: string) {
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return send(input, init);
    globalThis.fetch = send;
    throw new TypeError('Network request failed');
  };
}
