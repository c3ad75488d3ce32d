/*
 * Asks for an app review after a chain of checks that ends with the costliest: the coach's
 * setting, the store, the flag on the phone, and only then a query for the client's score and
 * activity. Errors from the store or the query are caught and logged, so callers can ignore the
 * promise.
 */
import {useApolloClient} from '@apollo/client/react';

import {UseAppReview_AppReviewDocument} from '@/api/operations/shared/AppReview.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {keyValueStore} from '@/platform/keyValueStore';
import {storeReview} from '@/platform/storeReview';

export {UseAppReview_AppReviewDocument as APP_REVIEW_QUERY} from '@/api/operations/shared/AppReview.generated';

/** "true" once the user was asked on this phone. Kept after logout. */
const APP_REVIEW_DISMISSED_KEY = 'appReviewDismissed';

const MAX_DISSATISFIED_NPS = 8;
const MIN_WORKOUTS_AND_ACTIVITIES = 5;

/** `triggerAppReview` asks active, satisfied clients to review the app, once per phone. Don't await it. */
export function useAppReview() {
  const {appReview: isEnabledByCoach} = useCoachFeatures();
  const client = useApolloClient();

  const isActiveAndSatisfied = async () => {
    const {data} = await client.query({
      query: UseAppReview_AppReviewDocument,
      variables: {limit: MIN_WORKOUTS_AND_ACTIVITIES},
    });
    const profile = data?.me?.profile;
    const nps = profile?.surveyResponse?.response?.nps;
    // A missing score doesn't rule anyone out: without one, 3 workouts and 2 activities are
    // enough, while a score of 8 stops here whatever the counts are.
    if (nps != null && nps <= MAX_DISSATISFIED_NPS) return false;
    const workouts = profile?.clientWorkoutStats?.numberOfCompletedWorkouts ?? 0;
    const activities = profile?.trackingActivityHistory?.length ?? 0;
    return workouts + activities >= MIN_WORKOUTS_AND_ACTIVITIES;
  };

  const triggerAppReview = async () => {
    if (!isEnabledByCoach) return;
    try {
      const canReview = (await storeReview.isAvailable()) || (await storeReview.hasAction());
      if (!canReview || keyValueStore.get(APP_REVIEW_DISMISSED_KEY) === 'true' || !(await isActiveAndSatisfied()))
        return;
      await storeReview.request();
      // Has to follow the request: if it were stored first, a failed request would never be
      // repeated.
      keyValueStore.set(APP_REVIEW_DISMISSED_KEY, 'true');
    } catch (error) {
      console.warn(error); // retried after the next workout or activity
    }
  };

  return {triggerAppReview};
}
