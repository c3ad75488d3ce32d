import {NetworkStatus} from '@apollo/client';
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
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';
import {ImageCard} from '@/ui';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

import {getVersionKey} from '../useNoteNewVersion';
import {usePicturedPlans} from './usePicturedPlans';

const pictureSize = {width: 2 * imageCardSizeMap.lg.width};

const selectPlans = ({me}: WorkoutPlanWidget_WorkoutPlansQuery) => me?.profile?.fitnessPackage?.workoutPlans ?? [];

type WorkoutPlan = ReturnType<typeof selectPlans>[number];
type PlanVersion = NonNullable<WorkoutPlan['latestPublishedVersion']>;

/** The plans that the coach has written for this client, the newest first. */
export function WorkoutPlanWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const query = usePicturedPlans(WorkoutPlanWidget_WorkoutPlansDocument, pictureSize);
  const {data, error, networkStatus, hasPictures} = query;
  const isMissing = !data && (Boolean(error) || networkStatus === NetworkStatus.refetch);
  const published = (data ? selectPlans(data) : [])
    .flatMap(({latestPublishedVersion: version, ...plan}) => (version ? [{...plan, version}] : []))
    .sort((a, b) => compareDesc(a.version.publishedAt ?? 0, b.version.publishedAt ?? 0));
  if (isMissing)
    return (
      <QueryCarousel title={t('personalised_plans')} cardSize="lg" query={query}>
        {null}
      </QueryCarousel>
    );
  if (published.length === 0) return null;
  return (
    <ImageCardCarousel title={t('personalised_plans')} cardSize="lg" mx={16}>
      {published.map(plan => (
        <WorkoutPlanCard key={plan.id} {...plan} hasPicture={hasPictures} />
      ))}
    </ImageCardCarousel>
  );
}

interface WorkoutPlanCardProps extends Pick<WorkoutPlan, 'id' | 'latestPdf'> {
  version: PlanVersion;
  hasPicture: boolean;
}

function WorkoutPlanCard({id: workoutPlanId, latestPdf, version, hasPicture}: WorkoutPlanCardProps) {
  const {name, publishedAt, image} = version;
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const locale = useLocale();
  const now = useNow();
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  const versionKey = getVersionKey(version);
  const isNewWorkout = !getDocumentReadStatus(versionKey);

  const open = () => {
    if (isNewWorkout) markDocumentAsRead(versionKey);
    navigation.navigate('WorkoutSessionListScreen', {
      workoutPlanId,
      uri: latestPdf?.publicPath ?? '',
      isNewWorkout,
      image,
    });
  };

  return (
    <ImageCard
      size="lg"
      title={name ?? ''}
      subtitle={
        publishedAt ? t('updated_x_ago', {updatedAt: formatDistance(locale, min([publishedAt, now]), now)}) : undefined
      }
      imageSource={hasPicture ? image?.thumbnailPath : undefined}
      badge={isNewWorkout ? t('new').toUpperCase() : undefined}
      onPress={open}
    />
  );
}
