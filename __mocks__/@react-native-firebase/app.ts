/** Empty, as in a build without Firebase's configuration file. */
export const getApps = (): unknown[] => [];
