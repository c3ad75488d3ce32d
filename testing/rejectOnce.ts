/** The server’s way to say no without an error: the next answer of this mutation is `success: false`, and changes nothing. */
export function rejectOnce(mutation: string) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    if (!String(init?.body).includes(`${mutation}(`)) return ask(input, init);
    globalThis.fetch = ask;
    return Response.json([{data: {[mutation]: {__typename: 'SuccessPayload', success: false}}}]);
  };
}
