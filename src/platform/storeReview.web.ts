// Not available in the browser.
export const storeReview = {
  isAvailable: async (): Promise<boolean> => false,
  hasAction: async (): Promise<boolean> => false,
  request: async (): Promise<void> => undefined,
};
