import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';

type GPSAction = 'ActivityStarted' | 'ActivityPaused' | 'ActivityResumed' | 'ActivityCompleted' | 'ActivityDismissed';

/** Every screen of a recording reports itself as the tracker screen. */
export function useGPSAnalytics() {
  const {trackEvent} = useAnalyticsTracker();
  return (action: GPSAction, details?: {activityType: string}) =>
    trackEvent({feature: 'GPSTracking', action, pageOrScreen: 'GPSActivityTrackerScreen', ...details});
}
