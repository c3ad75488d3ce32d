// A browser's page has none.
export const backgroundTasks = {
  unregisterAll: async (): Promise<void> => undefined,
};
