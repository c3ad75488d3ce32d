// Browsers load the latest code whenever the page loads.
export const updateService = {
  createdAt: null as Date | null,
  channel: null as string | null,
  isEmbeddedLaunch: true,
  check: async (): Promise<{isAvailable: boolean; manifestId?: string}> => ({isAvailable: false}),
  fetch: async (): Promise<string | undefined> => undefined,
  startFetched: async (): Promise<void> => window.location.reload(),
  reload: async (): Promise<void> => window.location.reload(),
};
