/*
 * Sends actions under a fixed feature and screen name, with the source if given.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';

export function useTrack(details?: {source: string}) {
  const {trackEvent} = useAnalyticsTracker();
  return (action: string) =>
    trackEvent({feature: 'TrainingTracker', action, pageOrScreen: 'TrainingSessionScreen', ...details});
}
