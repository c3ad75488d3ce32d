/** Calls `respond` for the next request with this mutation. `send` passes the request on. */
export function interceptMutation(mutation: string, respond: (send: () => Promise<Response>) => Promise<Response>) {
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return send(input, init);
    globalThis.fetch = send;
    return respond(() => send(input, init));
  };
}
