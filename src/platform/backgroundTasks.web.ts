// Not available in the browser.
export const backgroundTasks = {
  unregisterAll: async (): Promise<void> => undefined,
};
