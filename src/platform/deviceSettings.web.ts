// Web pages can't open the browser's settings.
export const deviceSettings = {
  openNotifications: async (_appId: string): Promise<void> => undefined,
  openApp: async (_appId: string): Promise<void> => undefined,
};
