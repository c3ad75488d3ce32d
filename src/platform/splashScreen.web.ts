// The page itself has the splash's colour until the app draws over it: see `public/index.html`.
export const splashScreen = {
  keep: async (): Promise<void> => undefined,
  hide: async (): Promise<void> => undefined,
};
