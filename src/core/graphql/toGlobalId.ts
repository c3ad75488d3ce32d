/** The id for the server's `node` query, which finds objects of any type. */
export const toGlobalId = (type: string, id: string) =>
  btoa(String.fromCharCode(...new TextEncoder().encode(`${type}:${id}`)));
