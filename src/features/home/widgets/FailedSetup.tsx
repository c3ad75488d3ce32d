import {useProfile} from '@/core/profile/useProfile';
import {RetryAlert} from '@/shared/errors';

/** In place of what the server has set up for the app, where it couldn't tell. Nothing, where there is nothing. */
export function FailedSetup() {
  const {hasGaps, refetch} = useProfile();
  return hasGaps && <RetryAlert mx="$16" onRetry={refetch} />;
}
