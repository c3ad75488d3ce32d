/** A computer's display is its owner's to set. */
export const useKeepAwake = (_holder: string): void => undefined;
