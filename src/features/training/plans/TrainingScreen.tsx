import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {TrainingScreen_TrainingsDocument} from '@/api/operations/training/SharedPlans.generated';
import {ImageCardCarousel} from '@/shared/media';
import {QueryContent} from '@/shared/screen';
import {ScrollView, YStack} from '@/ui';

import {NoSessions} from './NoSessions';
import {selectSharedPlans} from './sharedPlans';
import {useOpenSession} from './useOpenSession';
import {WorkoutSessionCard} from './WorkoutSessionCard';

/** The plans that the product's clients share, each with its sessions. */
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
        select={data => selectSharedPlans(data)?.filter(({latestVersion}) => latestVersion?.sessions?.length)}
        skeleton={<ImageCardCarousel title="" mx={16} loading />}
        module="TrainingScreen"
      >
        {plans =>
          plans.length > 0 ? (
            plans.map(({id, name, latestVersion}) => (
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
            ))
          ) : (
            <YStack f={1} pb="$64">
              <NoSessions />
            </YStack>
          )
        }
      </QueryContent>
    </ScrollView>
  );
}
