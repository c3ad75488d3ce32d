/** The server gets the next question with this mutation, and does what it asks. Its answer never comes. */
export function dropResponse(mutation: string) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const answer = await ask(input, init);
    if (!String(init?.body).includes(`${mutation}(`)) return answer;
    globalThis.fetch = ask;
    throw new TypeError('Network request failed');
  };
}
