/*
 * Queries the featured sessions and shows them as cards in the training carousel, which receives
 * the query too. Pressing a card opens that session directly, without going through its plan.
 */
import {useQuery} from '@apollo/client/react';

import {SharedWorkoutsWidget_SessionsDocument} from '@/api/operations/training/SharedPlans.generated';

import {useOpenSession} from '../useOpenSession';
import {WorkoutSessionCard} from '../WorkoutSessionCard';
import {TrainingCarousel} from './TrainingCarousel';

/** Sessions that the coach recommends to all clients of the product. */
export function SharedWorkoutsWidget() {
  const query = useQuery(SharedWorkoutsWidget_SessionsDocument);
  const openSession = useOpenSession();
  // Empty while loading or if a link is missing. Entries without a session are skipped below.
  const featured = query.data?.me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.featuredSessions ?? [];
  return (
    <TrainingCarousel query={query}>
      {featured.map(
        ({session}) =>
          session && <WorkoutSessionCard key={session.id} session={session} size="md" onPress={openSession} />,
      )}
    </TrainingCarousel>
  );
}
