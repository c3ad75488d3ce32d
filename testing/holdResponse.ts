/** Lets the next request with this mutation reach the server, but delays the response until the returned function is called. */
export function holdResponse(mutation: string) {
  const send = globalThis.fetch;
  let release = () => {};
  const released = new Promise<void>(resolve => (release = resolve));
  globalThis.fetch = async (input, init) => {
    const response = await send(input, init);
    if (!String(init?.body).includes(`${mutation}(`)) return response;
    globalThis.fetch = send;
    await released;
    return response;
  };
  return release;
}
