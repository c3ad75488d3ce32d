/*
 * Shows the shared plans as image cards in the training carousel. `usePlansWithImages` runs the
 * query with the image size and also provides `getImageSource`, which gives each card its image.
 * Pressing a card navigates to the sessions of that plan, unlike the session cards, which open a
 * session.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {
  TrainingWidget_SessionsDocument,
  type TrainingWidgetListItem_WorkoutPlanFragment,
} from '@/api/operations/training/SharedPlans.generated';
import {useMobileTranslation} from '@/i18n';
import {ImageCard} from '@/ui';
import {type ImageCardSize, imageCardSizeMap} from '@/ui/rows/imageCardSizes';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {TrainingCarousel} from './TrainingCarousel';
import {usePlansWithImages} from './usePlansWithImages';

const {width, imageProps} = imageCardSizeMap.md;
/**
 * Twice the card's layout size, for displays with more than one pixel per point: a card 100 wide
 * would request an image 200 wide.
 */
const imageSize = {width: 2 * width, height: 2 * imageProps.height};

/** The plans that all clients of the product share. */
export function TrainingWidget() {
  const navigation = useNavigation();
  const query = usePlansWithImages(TrainingWidget_SessionsDocument, imageSize);
  const plans = query.data?.me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans ?? [];
  // The title is the name of the latest version, the same one that the card displays, or empty
  // without a version.
  const open = ({id, latestVersion}: TrainingWidgetListItem_WorkoutPlanFragment) =>
    navigation.navigate('SharedWorkoutPlanSessionsScreen', {
      sharedWorkoutPlanId: id,
      sharedWorkoutPlanTitle: latestVersion?.name ?? '',
    });
  return (
    <TrainingCarousel query={query}>
      {plans.map(plan => (
        <TrainingWidgetListItem
          key={plan.id}
          workoutPlan={plan}
          imageUri={query.getImageSource(plan.latestVersion?.image)}
          size="md"
          onPress={open}
        />
      ))}
    </TrainingCarousel>
  );
}

interface TrainingWidgetListItemProps {
  workoutPlan: TrainingWidgetListItem_WorkoutPlanFragment;
  imageUri: string | null | undefined;
  onPress: (workoutPlan: TrainingWidgetListItem_WorkoutPlanFragment) => void;
  size: ImageCardSize;
}

const TrainingWidgetListItem = memo(({workoutPlan, imageUri, onPress, size}: TrainingWidgetListItemProps) => {
  const {t} = useMobileTranslation({keyPrefix: 'training'});
  // A plan may lack a version, in which case the card has an empty title and no subtitle. An empty
  // list still displays a count of 0.
  const {name, sessions} = workoutPlan.latestVersion ?? {};
  return (
    <ImageCard
      size={size}
      title={name ?? ''}
      subtitle={sessions ? t('n_sessions', {count: sessions.length}) : undefined}
      imageSource={imageUri}
      onPress={() => onPress(workoutPlan)}
    />
  );
}, isDeepEqual);
// The function passed to `memo` is anonymous, so React's developer tools need the name set here.
TrainingWidgetListItem.displayName = 'TrainingWidgetListItem';
