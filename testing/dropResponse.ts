/** Lets the next request with this mutation reach the server, but loses the response. */
export function dropResponse(mutation: string) {
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const response = await send(input, init);
    if (!String(init?.body).includes(`${mutation}(`)) return response;
    globalThis.fetch = send;
    throw new TypeError('Network request failed');
  };
}
