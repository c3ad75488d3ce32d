/*
 * Shows the client's published workout plans as a carousel of cards. The plans come from
 * `usePlansWithImages`, which can hand over prefetched ones before the request for sized images
 * answers, so cards may stand there before their pictures do. Plans without a published version
 * are dropped and the rest are sorted by publication time. Each card looks up in storage whether
 * its version has been read; pressing it marks the version as read and opens the plan's sessions.
 */
import {useNavigation} from '@react-navigation/native';
import {compareDesc, min} from 'date-fns';

import {
  WorkoutPlanWidget_WorkoutPlansDocument,
  type WorkoutPlanWidget_WorkoutPlansQuery,
} from '@/api/operations/training/WorkoutPlans.generated';
import {useNow} from '@/core/react/today';
import {useStorageContext} from '@/core/storage/StorageContext';
import {formatDistance, useLocale, useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {ImageCard} from '@/ui';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

import {getVersionKey} from '../useMarkPlanVersionSeen';
import {usePlansWithImages} from './usePlansWithImages';

/**
 * Twice the card's layout width, because one layout unit covers several pixels on dense screens.
 */
const imageSize = {width: 2 * imageCardSizeMap.lg.width};

/**
 * The types below are derived from this selector, so they follow the query's shape when its fields
 * change.
 */
const selectPlans = (data?: WorkoutPlanWidget_WorkoutPlansQuery) => data?.me?.profile?.fitnessPackage?.workoutPlans;

type WorkoutPlan = NonNullable<ReturnType<typeof selectPlans>>[number];
type PlanVersion = NonNullable<WorkoutPlan['latestPublishedVersion']>;

/** The plans that the coach wrote for this client, newest first. */
export function WorkoutPlanWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const query = usePlansWithImages(WorkoutPlanWidget_WorkoutPlansDocument, imageSize);
  const plans = selectPlans(query.data);
  if (hasLoadFailed(query, plans)) return <FailedWidget header={t('personalised_plans')} query={query} />;
  // `flatMap` drops plans without a published version and narrows the type in one step. It also
  // builds a new array, so sorting in place doesn't touch the query's data. A version without a
  // date counts as time 0 and lands at the end.
  const published = (plans ?? [])
    .flatMap(({latestPublishedVersion: version, ...plan}) => (version ? [{...plan, version}] : []))
    .sort((a, b) => compareDesc(a.version.publishedAt ?? 0, b.version.publishedAt ?? 0));
  // This also holds while no plans have arrived at all, so the widget takes up no space until
  // there is a card to show.
  if (published.length === 0) return null;
  return (
    <ImageCardCarousel title={t('personalised_plans')} cardSize="lg" mx={16}>
      {published.map(plan => (
        <WorkoutPlanCard key={plan.id} {...plan} imageUri={query.getImageSource(plan.version.image)} />
      ))}
    </ImageCardCarousel>
  );
}

interface WorkoutPlanCardProps extends Pick<WorkoutPlan, 'id' | 'latestPdf'> {
  version: PlanVersion;
  /**
   * A placeholder while the sized images load, and undefined if that request failed.
   */
  imageUri: string | null | undefined;
}

function WorkoutPlanCard({id: workoutPlanId, latestPdf, version, imageUri}: WorkoutPlanCardProps) {
  const {name, publishedAt, image} = version;
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const locale = useLocale();
  const now = useNow();
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  const versionKey = getVersionKey(version);
  const isNewWorkout = !getDocumentReadStatus(versionKey);

  const open = () => {
    // `isNewWorkout` keeps its value from this render, so the screen still receives true on the
    // press that marks the version as read.
    if (isNewWorkout) markDocumentAsRead(versionKey);
    navigation.navigate('WorkoutSessionListScreen', {
      workoutPlanId,
      uri: latestPdf?.publicPath ?? '',
      isNewWorkout,
      image,
    });
  };

  // `min` caps the publication time at the present, in case the device's clock is behind: a
  // version dated 10 minutes ahead gives a distance of 0, not a time in the future.
  return (
    <ImageCard
      size="lg"
      title={name ?? ''}
      subtitle={
        publishedAt ? t('updated_x_ago', {updatedAt: formatDistance(locale, min([publishedAt, now]), now)}) : undefined
      }
      imageSource={imageUri}
      badge={isNewWorkout ? t('new').toUpperCase() : undefined}
      onPress={open}
    />
  );
}
