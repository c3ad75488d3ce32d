/** Delays the next request with this mutation until the returned function is called. */
export function holdRequest(mutation: string) {
  const send = globalThis.fetch;
  let release = () => {};
  const released = new Promise<void>(resolve => (release = resolve));
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return send(input, init);
    globalThis.fetch = send;
    await released;
    return send(input, init);
  };
  return release;
}
