/*
 * Shows the weight, the fat percentage and the weight goal of a check-in side by side. Weight and
 * fat are looked up in the block's answers, and a column without a value is left out. The goal
 * comes from the props instead, so it can be shown even if neither was answered.
 */
import {Path} from 'react-native-svg';

import {MetricType} from '@/api/schemaTypes.generated';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {MeasurementType} from '@/shared/measurement';
import {Stack, XStack, YStack} from '@/ui';
import {LegacyIcon} from '@/ui/legacy';

import {findAnswer, getWeightMeasurementResponseType} from './measurementAnswers';
import {MeasurementResponse, MeasurementResponseQuestionWrapper} from './MeasurementResponse';
import type {ResponseBlockProps} from './response.types';
import {useMeasurementValue} from './useMeasurementValue';
import {useWeightDisplaySettings} from './useWeightDisplaySettings';

export function BodyMeasurementResponse({
  block,
  weightGoalTargetInKilograms,
  weightGoalType,
  shouldHideWeightGoal,
}: ResponseBlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.presentation'});
  const {formatValue, formatDifference} = useMeasurementValue(MeasurementType.Weight);
  const {displayWeightDifference} = useWeightDisplaySettings();
  // Looked up by metric, so the order of the answers in the block does not matter.
  const weight = findAnswer(block.answers, MetricType.Weight);
  // Percentages are the same in both unit systems, so the fat difference is formatted without
  // conversion. It does not depend on the weight difference setting.
  const fat = findAnswer(block.answers, MetricType.FatPercent);
  // The weight change is highlighted when it leads towards the goal: with a target of 75, going
  // from 80 to 78 gives surplus, because 78 is above the target and below the previous 80. Without
  // a goal type or target no type is passed, and the change keeps the secondary colour.
  return (
    <XStack ai="flex-start" gap="$8">
      {weight?.latestAnswer?.value && (
        <MeasurementResponseQuestionWrapper>
          <MeasurementResponse
            title={t('weight')}
            value={formatValue(weight.latestAnswer.value)}
            difference={displayWeightDifference ? formatDifference(weight) : undefined}
            type={
              weightGoalType && weightGoalTargetInKilograms
                ? getWeightMeasurementResponseType({weightGoalType, weightGoalTargetInKilograms, answer: weight})
                : undefined
            }
          />
        </MeasurementResponseQuestionWrapper>
      )}
      {fat?.latestAnswer?.value && (
        <MeasurementResponseQuestionWrapper style={centred}>
          <MeasurementResponse
            title={t('fat')}
            value={formatPercent(Number(fat.latestAnswer.value))}
            difference={formatDifference(fat, false)}
          />
        </MeasurementResponseQuestionWrapper>
      )}
      {!shouldHideWeightGoal && (
        <MeasurementResponseQuestionWrapper style={centred}>
          <BodyMeasurementGoal
            target={weightGoalTargetInKilograms ? formatValue(weightGoalTargetInKilograms) : undefined}
          />
        </MeasurementResponseQuestionWrapper>
      )}
    </XStack>
  );
}

/**
 * For the fat and goal columns; the weight column keeps the default alignment.
 */
const centred = {alignItems: 'center'} as const;

/**
 * Without a target, the title and the flag are still shown, with no value below them.
 */
function BodyMeasurementGoal({target}: {target?: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.presentation'});
  return (
    <YStack gap="$4">
      <XStack ai="center" gap="$4">
        <MeasurementResponse.Title>{t('goal')}</MeasurementResponse.Title>
        {/* The flag is taller than the line of text. */}
        <Stack h={16} jc="center">
          <FlagIcon />
        </Stack>
      </XStack>
      {target && <MeasurementResponse.Value>{target}</MeasurementResponse.Value>}
    </YStack>
  );
}

/**
 * Hidden from screen readers, as the goal title next to it already says what the column is.
 */
const FlagIcon = () => (
  <LegacyIcon viewBox="0 0 20 21" size={5} aria-hidden>
    {/* oxlint-disable-next-line vexia/no-raw-colors -- same colour for every brand */}
    <Path d="M5 2.5h1.5v.9l9.3 3.4c.5.2.5.9 0 1.1L6.5 11.600V18.500H5z" fill="#525661" />
  </LegacyIcon>
);
