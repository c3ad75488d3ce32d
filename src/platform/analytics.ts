import {getAnalytics, logEvent, resetAnalyticsData, setUserId, setUserProperties} from '@react-native-firebase/analytics';
import {getApps} from '@react-native-firebase/app';

// A build without the service's configuration file has no app to count for.
const service = () => (getApps().length > 0 ? getAnalytics() : null);

export const analytics = {
  logEvent: async (name: string, parameters: Record<string, unknown>): Promise<void> => {
    const to = service();
    if (to) logEvent(to, name, parameters as Record<string, string>);
  },
  setUser: async (id: string, properties: Record<string, string | null>): Promise<void> => {
    const to = service();
    if (!to) return;
    await setUserId(to, id);
    await setUserProperties(to, properties);
  },
  reset: async (): Promise<void> => {
    const to = service();
    if (to) await resetAnalyticsData(to);
  },
};
