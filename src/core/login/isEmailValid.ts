/** Only catches typos. The server does the real validation. */
export const isEmailValid = (text: string) => /@.*\../.test(text);
