/*
 * Shows the form of a preset goal, in which only the target can be changed, as the type, unit and
 * time frame come from the spec. A target in minutes gets a duration picker, other units a numeric
 * input. The alert below names the spec's default value as the recommendation.
 */
import {TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {Alert, Form, YStack} from '@/ui';

import {useGoalCreationContext} from './GoalCreationContext';
import {frequencyTranslationMap, type PresetGoalSpec} from './goalSpecs';

export function CreateSpecificGoalForm({spec}: {spec: PresetGoalSpec}) {
  const {t} = useMobileTranslation();
  const {formMethods} = useGoalCreationContext();
  const {formatDurationToString} = useFormatDuration();
  const {unit, goalFrequency, defaultValue} = spec;

  const frequencyText = t(frequencyTranslationMap[goalFrequency]);
  // Among the units of the presets, only steps need a translated word. The others are displayed by
  // their enum value, such as km.
  const unitText = unit === TrackingGoalDisplayUnitType.Steps ? t('goals.steps') : unit;
  const isDuration = unit === TrackingGoalDisplayUnitType.Min;
  // The formatter takes seconds, but defaultValue is in minutes here: 30 becomes 1800.
  const valueDisplay = isDuration
    ? formatDurationToString({durationInSeconds: defaultValue * 60})
    : `${formatLocaleNumber(defaultValue)} ${unitText}`;
  return (
    <Form methods={formMethods}>
      <YStack gap="$16">
        {isDuration ? (
          <Form.DurationPicker name="target" label={t('goals.target')} valueUnit="min" endAdornment={frequencyText} />
        ) : (
          <Form.Input
            name="target"
            label={t('goals.target')}
            keyboardType="numeric"
            endAdornment={`${unitText} ${frequencyText}`}
            endAdornmentAsValue
          />
        )}
        <Alert text={t('goals.recommended_target_description', {valueDisplay, frequencyText})} />
      </YStack>
    </Form>
  );
}
