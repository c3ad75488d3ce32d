/*
 * Shows the fields of a freely defined goal: type, target, unit and time frame. They're bound by
 * name to the form from GoalCreationContext, so this component neither holds the values nor
 * submits them. The chosen type decides which units are offered, and a change of type can clear
 * the unit. Creating and editing share these fields.
 */
import {useWatch} from 'react-hook-form';

import {Frequency, type TrackingGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {Form, Stack, XStack, YStack} from '@/ui';

import {useGoalCreationContext} from './GoalCreationContext';
import {getValidGoalUnits} from './goalUnits';

/** The type of an existing goal can't be changed. */
export function CreateCustomGoalForm() {
  const {t} = useMobileTranslation();
  const {measurementSystem} = useMeasurementSystem();
  const {formMethods, availableGoalTypes, editGoalType} = useGoalCreationContext();
  // Subscribes to the type, so the unit options follow each change. getValues would read it once
  // without causing a render.
  const type = useWatch({control: formMethods.control, name: 'type'});

  // Takes the new type as an argument, so it doesn't matter whether the form already holds it.
  // From cycling to running, km stays valid and is kept; from cycling to steps, only steps is
  // valid, so km is cleared.
  const clearUnsupportedUnit = (chosen: TrackingGoalType) => {
    const unit = formMethods.getValues('displayUnit');
    // Without the reset, the form would keep a unit that the select no longer offers. resetField
    // puts back the field's default value.
    if (unit && !getValidGoalUnits(measurementSystem, chosen).includes(unit)) formMethods.resetField('displayUnit');
  };

  return (
    <Form methods={formMethods}>
      <YStack gap="$16">
        <Form.Select
          name="type"
          label={t('common.type')}
          listHeader={t('goals.choose_goal_type')}
          placeholder={editGoalType ? t(`goals.${editGoalType}`) : t('goals.choose_goal_type')}
          isDisabled={editGoalType !== undefined}
          options={availableGoalTypes.map(value => ({value, label: t(`goals.${value}`)}))}
          onChange={clearUnsupportedUnit}
        />
        <XStack gap="$12">
          <Stack f={1}>
            <Form.Input name="target" label={t('goals.target')} placeholder="0" keyboardType="numeric" />
          </Stack>
          <Stack f={1}>
            <Form.Select
              name="displayUnit"
              label={t('goals.unit')}
              listHeader={t('goals.choose_unit')}
              placeholder={t('goals.choose_unit')}
              isDisabled={!type}
              options={getValidGoalUnits(measurementSystem, type).map(value => ({
                value,
                label: t(`goals.short_unit_${value}`),
              }))}
            />
          </Stack>
        </XStack>
        <Form.Select
          name="frequency"
          label={t('goals.time_frame')}
          listHeader={t('goals.choose_time_frame')}
          placeholder={t('goals.choose_time_frame')}
          options={[
            {value: Frequency.Daily, label: t('habits.daily')},
            {value: Frequency.Weekly, label: t('habits.weekly')},
          ]}
        />
      </YStack>
    </Form>
  );
}
