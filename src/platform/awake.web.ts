/** Not needed in the browser. */
export const useKeepAwake = (_name: string): void => undefined;
