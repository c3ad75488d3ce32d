/** As in a build without the service's configuration file. */
export const getApps = (): unknown[] => [];
