// Not needed: `public/index.html` already has the splash screen's background colour.
export const splashScreen = {
  keep: async (): Promise<void> => undefined,
  hide: async (): Promise<void> => undefined,
};
