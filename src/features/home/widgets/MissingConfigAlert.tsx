import {useProfile} from '@/core/profile/useProfile';
import {RetryAlert} from '@/shared/errors';

/** Shown if the tab configuration is missing from a partial response. */
export function MissingConfigAlert() {
  const {hasMissingFields, refetch} = useProfile();
  return hasMissingFields && <RetryAlert mx="$16" onRetry={refetch} />;
}
