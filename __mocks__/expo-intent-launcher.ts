/**
 * Offers two Android settings actions and a launcher that opens nothing.
 */
export const ActivityAction = {
  APP_NOTIFICATION_SETTINGS: 'android.settings.APP_NOTIFICATION_SETTINGS',
  APPLICATION_DETAILS_SETTINGS: 'android.settings.APPLICATION_DETAILS_SETTINGS',
};
export const startActivityAsync = jest.fn(async () => ({resultCode: 0}));
