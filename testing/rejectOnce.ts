/** Returns `success: false` for the next request with this mutation, without sending it to the server. */
export function rejectOnce(mutation: string) {
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return send(input, init);
    globalThis.fetch = send;
    return Response.json([{data: {[mutation]: {__typename: 'SuccessPayload', success: false}}}]);
  };
}
