import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics';
import {getApps} from '@react-native-firebase/app';

// A build without the service's configuration file has no app to count for.
const service = () => (getApps().length > 0 ? getAnalytics() : null);

export const analytics = {
  logEvent: async (name: string, parameters: Record<string, unknown>): Promise<void> => {
    const to = service();
    // The service sends the event on its own; its types name only the values of its own events.
    if (to) logEvent(to, name, parameters as Record<string, string>);
  },
  setUserId: async (id: string): Promise<void> => {
    const to = service();
    if (to) await setUserId(to, id);
  },
  setUserProperties: async (properties: Record<string, string | null>): Promise<void> => {
    const to = service();
    if (to) await setUserProperties(to, properties);
  },
  reset: async (): Promise<void> => {
    const to = service();
    if (to) await resetAnalyticsData(to);
  },
};
