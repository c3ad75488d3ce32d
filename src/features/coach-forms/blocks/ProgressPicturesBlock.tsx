/*
 * Shows a tile for each progress picture question, from which the user can pick a photo. A picked
 * photo goes to two places: the picture itself to the form's context, and its file name to the
 * answers. The tile prefers the new preview to a stored photo, and shows a placeholder while a
 * pick is running. An atom shared with the rest of the app counts the picks in progress.
 */
import {useSetAtom} from 'jotai';
import {useEffect} from 'react';

import {MetricType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {type PickedMedia, useMediaMenu} from '@/shared/media';
import {Icon, Image, Skeleton, Stack, Text, XStack, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {useIsFieldLocked} from '@/ui/inputs/FieldLock';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import {useCoachFormContext} from '../model/CoachFormContext';
import type {FormQuestion} from '../model/form.types';
import {pendingPicturesAtom} from '../model/pendingPictures';
import {sortByMetric} from '../model/questions';

/**
 * The order of the tiles from left to right, whatever order the questions come in.
 */
const progressPicturesQuestionOrder = [MetricType.FrontSnapshot, MetricType.SideSnapshot, MetricType.BackSnapshot];

/** Photos stay on the phone until the form is submitted. */
export function ProgressPicturesBlock({activeQuestions, formData, onQuestionFormDataChanged}: BlockProps) {
  // Without a response id the stored answer is merely a file name, so it isn't handed to the tile
  // as an image address.
  const {responseId} = useCoachFormContext();
  return (
    <XStack w="100%" gap="$16">
      {sortByMetric(activeQuestions, progressPicturesQuestionOrder).map(question => (
        <Stack key={question.id} f={1}>
          <ProgressPictureQuestion
            question={question}
            // In a submitted form, the answer is the photo's URL.
            imageUrl={responseId && getQuestionFirstValue(formData[question.id])}
            onPicked={name => onQuestionFormDataChanged(question.id, [name])}
          />
        </Stack>
      ))}
    </XStack>
  );
}

interface ProgressPictureQuestionProps {
  question: FormQuestion;
  /**
   * The stored photo, shown until a new one is picked for the same question.
   */
  imageUrl?: string;
  /** The file name only marks the question as answered. The photo itself is uploaded on submit. */
  onPicked: (fileName: string) => void;
}

function ProgressPictureQuestion({question: {id, label}, imageUrl, onPicked}: ProgressPictureQuestionProps) {
  const {progressPicturesData, autosave} = useCoachFormContext();
  // Both steps are needed. Without the first there would be no preview, and without the second the
  // question would stay unanswered.
  const pick = (picture: PickedMedia) => {
    progressPicturesData.setProgressPicture(id, picture);
    onPicked(picture.fileName ?? '');
  };
  // In a locked field `pick` isn't passed on, so a chosen photo changes neither the preview nor
  // the answer.
  const isLocked = useIsFieldLocked();
  const {openMenu, isPicking, menu} = useMediaMenu({
    onSelect: useLatestCallback(isLocked ? undefined : pick),
    allowedMediaTypes: 'images',
    field: `${autosave.key} ${id}`,
  });
  const setPendingPictures = useSetAtom(pendingPicturesAtom);
  // A counter rather than a flag, because picks for different questions can overlap: with two
  // running it goes from 2 to 1, and reaches 0 after both have ended. The cleanup takes back this
  // question's share when picking ends, and also when the component unmounts in the middle of it.
  useEffect(() => {
    if (!isPicking) return;
    setPendingPictures(count => count + 1);
    return () => setPendingPictures(count => count - 1);
  }, [isPicking, setPendingPictures]);
  return (
    <>
      <YStack
        gap="$8"
        accessibilityRole="button"
        aria-label={[getAccessibleName('upload progress picture'), label].filter(Boolean).join(': ')}
        hitSlop={10}
        pressStyle={{opacity: 0.6}}
        onPress={openMenu}
      >
        <Tile isBusy={isPicking} imageUrl={progressPicturesData.data[id]?.previewUrl ?? imageUrl} />
        <Text variant="subtitle2Bold" ta="center">
          {label}
        </Text>
      </YStack>
      {menu}
    </>
  );
}

/**
 * Shared by the three states of a tile, so its height and corners don't change between them.
 */
const shape = {height: 140, borderRadius: '$12'} as const;

/**
 * The order of the checks matters: a running pick hides even an existing photo, and the upload
 * icon is left for a tile with neither.
 */
function Tile({isBusy, imageUrl}: {isBusy: boolean; imageUrl?: string}) {
  if (isBusy) return <Skeleton {...shape} />;
  if (imageUrl) return <Image {...shape} source={imageUrl} recyclingKey={imageUrl} width="100%" contentFit="cover" />;
  return <ImagePickerButton />;
}

const ImagePickerButton = () => (
  <Stack {...shape} ai="center" jc="center" bg="$surfaceSecondary" borderWidth={1} borderColor="$borderPrimary">
    <Icon name="UploadIcon" />
  </Stack>
);
