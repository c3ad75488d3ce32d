/** Catches slips of the finger alone: the server decides what an address is. */
export const isEmailValid = (text: string) => /@.*\../.test(text);
