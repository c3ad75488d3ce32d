// The browser version sends no analytics.
export const analytics = {
  // Takes the same arguments as on phones and resolves at once, so callers need no platform check.
  logEvent: async (_name: string, _parameters: Record<string, unknown>): Promise<void> => undefined,
  setUserId: async (_id: string): Promise<void> => undefined,
  setUserProperties: async (_properties: Record<string, string | null>): Promise<void> => undefined,
  reset: async (): Promise<void> => undefined,
};
