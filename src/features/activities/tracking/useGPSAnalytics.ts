import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';

type GPSAction = 'ActivityStarted' | 'ActivityPaused' | 'ActivityResumed' | 'ActivityCompleted' | 'ActivityDismissed';

/** All steps of a recording count as the tracker's. */
export function useGPSAnalytics() {
  const {trackEvent} = useAnalyticsTracker();
  return (action: GPSAction, details?: {activityType: string}) =>
    trackEvent({feature: 'GPSTracking', action, pageOrScreen: 'GPSActivityTrackerScreen', ...details});
}
