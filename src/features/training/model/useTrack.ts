import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';

/** Notes what a client does in the player. */
export function useTrack(details?: {source: string}) {
  const {trackEvent} = useAnalyticsTracker();
  return (action: string) =>
    trackEvent({feature: 'TrainingTracker', action, pageOrScreen: 'TrainingSessionScreen', ...details});
}
