import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics';
import {getApps} from '@react-native-firebase/app';

// Builds without the Firebase configuration file have no analytics.
const getService = () => (getApps().length > 0 ? getAnalytics() : null);

export const analytics = {
  logEvent: async (name: string, parameters: Record<string, unknown>): Promise<void> => {
    const service = getService();
    // The cast is needed because the types only allow the parameters of predefined events.
    if (service) logEvent(service, name, parameters as Record<string, string>);
  },
  setUserId: async (id: string): Promise<void> => {
    const service = getService();
    if (service) await setUserId(service, id);
  },
  setUserProperties: async (properties: Record<string, string | null>): Promise<void> => {
    const service = getService();
    if (service) await setUserProperties(service, properties);
  },
  reset: async (): Promise<void> => {
    const service = getService();
    if (service) await resetAnalyticsData(service);
  },
};
