import type {ComponentType} from 'react';

import type {FormBlockType} from '@/api/schemaTypes.generated';
import {ErrorBoundary} from '@/shared/errors';
import {Text, YStack} from '@/ui';

import {BodyCircumferenceResponse} from './BodyCircumferenceResponse';
import {BodyMeasurementResponse} from './BodyMeasurementResponse';
import {ProgressPicturesResponseBlock} from './ProgressPicturesResponseBlock';
import {RatingResponseBlock} from './RatingResponseBlock';
import type {ResponseBlockProps} from './response.types';
import {MultiLineTextResponseBlock, ScoreResponseBlock, SelectResponseBlock, TimeResponseBlock} from './textResponses';

const components: Partial<Record<FormBlockType, ComponentType<ResponseBlockProps>>> = {
  bodyMeasurement: BodyMeasurementResponse,
  circumference: BodyCircumferenceResponse,
  multiLineText: MultiLineTextResponseBlock,
  progressPictures: ProgressPicturesResponseBlock,
  rating: RatingResponseBlock,
  select: SelectResponseBlock,
  sleepDuration: TimeResponseBlock,
  sleepQuality: ScoreResponseBlock,
};

const errorTags = {module: 'CheckInPreviewResponseBlock'};

/** A card with the answers to one block. When it can't be drawn, the others still are. */
export function CheckInPreviewResponseBlock(props: ResponseBlockProps) {
  const {type} = props.block.formBlock ?? {};
  const Component = (type && components[type]) ?? NotImplemented;
  return (
    <ResponseCard>
      <ErrorBoundary tags={errorTags}>
        <Component {...props} />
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
