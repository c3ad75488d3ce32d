/** The id by which the server's `node` finds an object of any type. */
export const toGlobalId = (type: string, id: string) =>
  btoa(String.fromCharCode(...new TextEncoder().encode(`${type}:${id}`)));
