/*
 * Shows the front, side and back photos of a check-in in a row, each with its label. The angles
 * come from a fixed list and not from the answers, so the three columns remain when a photo is
 * missing and an empty box of the same size takes its place.
 */
import {MetricType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {MediaPreview} from '@/shared/media';
import {Icon, Text, XStack, YStack} from '@/ui';

import {ResponseAnswerTitle} from './CheckInPreviewResponseAnswer';
import {findAnswer} from './measurementAnswers';
import type {ResponseBlockProps} from './response.types';

/**
 * Sets the order of the columns. Angle is derived from it, so adding an angle here makes the type
 * checker ask for a label in usePictureLabel.
 */
const questionSortedTypes = [MetricType.FrontSnapshot, MetricType.SideSnapshot, MetricType.BackSnapshot] as const;
type Angle = (typeof questionSortedTypes)[number];

/** Page and card padding, and the gaps between the photos. */
const HORIZONTAL_SPACING = 80;
/**
 * A third of the free width, at most 100: a window of 350 gives (350 - 80) / 3 = 90, while one of
 * 400 would give 106.7 and is capped. Computed once, when the module loads.
 */
const width = Math.min(100, (WINDOW_WIDTH - HORIZONTAL_SPACING) / 3);
const PICTURE_SIZE = {width, height: 1.48 * width};

function usePictureLabel() {
  const {t} = useMobileTranslation({keyPrefix: 'bodySnapshots'});
  // Looks up the label by the angle's own value, so the keys must match the metric types.
  return (angle: Angle) =>
    ({frontSnapshot: t('angle_front'), sideSnapshot: t('angle_side'), backSnapshot: t('angle_back')})[angle];
}

export function ProgressPicturesResponseBlock({block: {answers}}: ResponseBlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.progress_pictures'});
  const getLabel = usePictureLabel();
  // Without a list of answers nothing is shown, not even the title. An empty list still gives
  // three empty boxes.
  if (!answers) return null;
  return (
    <YStack gap="$8">
      <ResponseAnswerTitle>{t('title')}</ResponseAnswerTitle>
      <XStack jc="space-between">
        {questionSortedTypes.map(angle => {
          // An answer without a value is shown as a deleted photo, no answer at all as a photo
          // that was not taken.
          const answer = findAnswer(answers, angle)?.latestAnswer;
          return (
            <YStack key={angle} ai="center" gap="$4">
              {answer?.value ? (
                <MediaPreview
                  {...PICTURE_SIZE}
                  uri={answer.value}
                  alt={getLabel(angle)}
                  contentFit="cover"
                  style={rounded}
                />
              ) : (
                <ProgressPictureResponseEmpty {...PICTURE_SIZE} isDeleted={Boolean(answer)} />
              )}
              <Text variant="caption1" color="$textSecondary">
                {getLabel(angle)}
              </Text>
            </YStack>
          );
        })}
      </XStack>
    </YStack>
  );
}

/**
 * Serves as the style of the photo and as props of the empty box, which gives both the same
 * corners.
 */
const rounded = {borderRadius: 6};

interface ProgressPictureResponseEmptyProps {
  width: number;
  height: number;
  isDeleted: boolean;
}

function ProgressPictureResponseEmpty({isDeleted, ...size}: ProgressPictureResponseEmptyProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.progress_pictures'});
  return (
    <YStack {...size} {...rounded} ai="center" jc="center" gap="$8" p="$4" bg="$surfaceSecondary">
      <Icon name={isDeleted ? 'TrashIcon' : 'PictureIcon'} color="$textSecondary" />
      <Text variant="caption1" color="$textSecondary" ta="center">
        {isDeleted ? t('deleted_image') : t('no_image')}
      </Text>
    </YStack>
  );
}
