/*
 * Renders one block of a submitted check-in in a card, with the component that the map assigns to
 * its form block type. The title is worked out once by useBlockTexts and put into a copy of the
 * block, so the components find it in formBlock.title. The error boundary sits inside the card, so
 * the card remains when its content fails.
 */
import type {ComponentType} from 'react';

import type {FormBlockType} from '@/api/schemaTypes.generated';
import {ErrorBoundary} from '@/shared/errors';
import {Text, YStack} from '@/ui';

import {useBlockTexts} from '../../engine/BlockHeading';

import {BodyCircumferenceResponse} from './BodyCircumferenceResponse';
import {BodyMeasurementResponse} from './BodyMeasurementResponse';
import {PhysiologyResponse} from './PhysiologyResponse';
import {ProgressPicturesResponseBlock} from './ProgressPicturesResponseBlock';
import {RatingResponseBlock} from './RatingResponseBlock';
import type {ResponseBlockProps} from './response.types';
import {MultiLineTextResponseBlock, ScoreResponseBlock, SelectResponseBlock, TimeResponseBlock} from './textResponses';

/** Every block type that asks questions. */
const components: Partial<Record<FormBlockType, ComponentType<ResponseBlockProps>>> = {
  activityLevel: SelectResponseBlock,
  activityLevelWork: SelectResponseBlock,
  allergies: SelectResponseBlock,
  badHabits: MultiLineTextResponseBlock,
  bodyMeasurement: BodyMeasurementResponse,
  circumference: BodyCircumferenceResponse,
  dietaryPreferences: SelectResponseBlock,
  eatingDisorders: SelectResponseBlock,
  excludeIngredientsGroup: SelectResponseBlock,
  goodHabits: MultiLineTextResponseBlock,
  healthAssessmentActivityLevel: SelectResponseBlock,
  healthAssessmentHeightWaistRatio: BodyCircumferenceResponse,
  healthAssessmentMentalWellbeing: SelectResponseBlock,
  healthAssessmentNutrition: SelectResponseBlock,
  injuries: SelectResponseBlock,
  jenkinsSleepScale: SelectResponseBlock,
  multiLineText: MultiLineTextResponseBlock,
  nps: ScoreResponseBlock,
  physiology: PhysiologyResponse,
  progressPictures: ProgressPicturesResponseBlock,
  rating: RatingResponseBlock,
  select: SelectResponseBlock,
  sleepDuration: TimeResponseBlock,
  sleepQuality: ScoreResponseBlock,
  trainingEquipment: MultiLineTextResponseBlock,
  trainingExperience: SelectResponseBlock,
  trainingLocation: SelectResponseBlock,
  trainingSchedule: SelectResponseBlock,
};

/**
 * A single object, so each render passes the same tags to the boundary.
 */
const errorTags = {module: 'CheckInPreviewResponseBlock'};

/** If a block fails to render, the others are still shown. */
export function CheckInPreviewResponseBlock({block, ...props}: ResponseBlockProps) {
  // The goal props are not read here; they travel on to the chosen component in the rest props.
  const {formBlock} = block;
  const {type} = formBlock ?? {};
  // A missing type and a type absent from the map both end up at NotImplemented. The map is
  // Partial, so the type checker does not complain when a new block type has no entry.
  const Component = (type && components[type]) ?? NotImplemented;
  // Hooks must run on every render, so the defaults keep this call valid when formBlock is null.
  // The spread comes last and overrides them with the block's own id and type.
  const {title} = useBlockTexts({id: '', type: null, ...formBlock});
  // The title is set on a copy, which leaves the query result unchanged. A null formBlock stays
  // null instead of becoming an object with just a title.
  return (
    <ResponseCard>
      <ErrorBoundary tags={errorTags}>
        <Component {...props} block={{...block, formBlock: formBlock && {...formBlock, title}}} />
      </ErrorBoundary>
    </ResponseCard>
  );
}

const ResponseCard = ({children}: {children: React.ReactNode}) => (
  <YStack p="$16" borderRadius="$16" bg="$surfaceTertiary">
    {children}
  </YStack>
);

const NotImplemented = ({block}: ResponseBlockProps) => (
  <ResponseCard>
    <Text>{`Block type: "${block.formBlock?.type}" is not implemented`}</Text>
  </ResponseCard>
);
