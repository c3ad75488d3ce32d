/*
 * Loads the shared plans with one query and renders each plan that has sessions as a carousel of
 * session cards. `QueryContent` takes the query and `selectSharedPlans`, and its child function
 * works out which plans can be displayed and whether some session list failed to load. Pressing a
 * card goes through `useOpenSession`, while "view all" navigates to the plan's own screen with its
 * id and name. A retry alert follows the carousels after a failure; the empty page takes their
 * place if no plan has sessions and nothing failed.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {TrainingScreen_TrainingsDocument} from '@/api/operations/training/SharedPlans.generated';
import {RetryAlert} from '@/shared/errors';
import {ImageCardCarousel} from '@/shared/media';
import {QueryContent} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {ScrollView, YStack} from '@/ui';

import {NoSessions} from './NoSessions';
import {selectSharedPlans} from './sharedPlans';
import {useOpenSession} from './useOpenSession';
import {WorkoutSessionCard} from './WorkoutSessionCard';

/** The plans that all clients of the product share, with their sessions. */
export function TrainingScreen() {
  const navigation = useNavigation();
  const {bottom} = useSafeAreaInsets();
  const openSession = useOpenSession();
  const query = useQuery(TrainingScreen_TrainingsDocument);

  return (
    <ScrollView
      f={1}
      bg="$surfaceSecondary"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{flexGrow: 1, pt: '$24', pb: bottom + 16, gap: '$16'}}
    >
      <QueryContent
        query={query}
        select={selectSharedPlans}
        skeleton={<ImageCardCarousel title="" mx={16} loading />}
        whenMissing={<EmptyPage />}
        module="TrainingScreen"
      >
        {plans => {
          // A missing version, a null list and an empty list all give a falsy length, so these
          // plans get no carousel. The non-null assertions below rely on this filter.
          const withSessions = plans.filter(({latestVersion}) => latestVersion?.sessions?.length);
          // Looks at the unfiltered plans, because a plan without a list has just been dropped
          // from `withSessions`. If one of two plans loaded and the other failed, the carousel and
          // the retry alert appear together.
          const hasFailed = plans.some(({latestVersion}) => hasLoadFailed(query, latestVersion?.sessions));
          return (
            <>
              {withSessions.map(({id, name, latestVersion}) => (
                <ImageCardCarousel
                  key={id}
                  title={name ?? ''}
                  mx={16}
                  onViewAll={() =>
                    navigation.navigate('SharedWorkoutPlanSessionsScreen', {
                      sharedWorkoutPlanId: id,
                      sharedWorkoutPlanTitle: name ?? '',
                    })
                  }
                >
                  {latestVersion!.sessions!.map(session => (
                    <WorkoutSessionCard key={session.id} session={session} size="md" onPress={openSession} />
                  ))}
                </ImageCardCarousel>
              ))}
              {hasFailed && <RetryAlert mx="$16" onRetry={query.refetch} />}
              {withSessions.length === 0 && !hasFailed && <EmptyPage />}
            </>
          );
        }}
      </QueryContent>
    </ScrollView>
  );
}

const EmptyPage = () => (
  <YStack f={1} pb="$64">
    <NoSessions />
  </YStack>
);
