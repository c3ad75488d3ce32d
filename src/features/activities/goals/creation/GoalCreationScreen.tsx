/*
 * Lets a client create a goal in two steps, or edit an existing one on a single page.
 * GoalCreationScreen loads the goals, then GoalCreation settles the mode and opens the provider,
 * whose form and step the components below share. The first step picks a preset or a custom goal,
 * the second defines it, and the page's button either moves on or submits. Edit mode leaves out
 * the stepper and the selection.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {type ReactNode, useState} from 'react';

import {SelectedGoalsDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {Avatar, type IconName, RadioGroup, Stepper, Text, XStack, YStack} from '@/ui';
import {useBackButton} from '@/ui/overlays/useBackButton';

import {getGoalIconName} from '../goalIcons';
import {CreateCustomGoalForm} from './CreateCustomGoalForm';
import {CreateSpecificGoalForm} from './CreateSpecificGoalForm';
import {GoalCreationProvider, useGoalCreationContext} from './GoalCreationContext';
import {ActivityGoal, useEditGoalSpecMap} from './goalSpecs';
import {type ClientGoals, GoalCreationStep} from './useGoalCreationForm';

export function GoalCreationScreen() {
  const {editGoalType} = useParams('GoalCreationScreen') ?? {};
  const query = useQuery(SelectedGoalsDocument);
  // NetworkStatus is numeric: loading and refetching lie below ready, error above it. So this also
  // becomes true when the request fails, and the wait for a response ends.
  const hasResponse = query.networkStatus >= NetworkStatus.ready;
  return (
    <YStack f={1} bg="$surfacePrimary">
      <QueryContent
        query={query}
        select={({me}) => {
          // A client without a profile or goals is treated as having an empty list, so a first
          // goal can be created.
          const goals = me?.profile?.trackingGoalsCoach ?? [];
          // The cached data may be older than the goal to edit, so wait for the response.
          const isCached = !editGoalType || goals.some(({type}) => type === editGoalType);
          // Suppose running is to be edited and the cache only holds a steps goal: this gives
          // undefined until the response is in. If running is missing there too, the empty-handed
          // lookup in GoalCreation leads to creating a goal instead.
          return isCached || hasResponse ? goals : undefined;
        }}
        module="GoalCreationScreen"
      >
        {goals => <GoalCreation goals={goals} />}
      </QueryContent>
    </YStack>
  );
}

function GoalCreation({goals}: {goals: ClientGoals}) {
  const {editGoalType} = useParams('GoalCreationScreen') ?? {};
  // Decided on mount: once a new goal is created, the refetch must not switch the screen to edit mode.
  const [editedType] = useState(() => goals.find(({type}) => type === editGoalType)?.type ?? undefined);
  // The provider has to enclose the page, because GoalCreationPage and useStepBack already read
  // the context, not just the bodies inside.
  return (
    <GoalCreationProvider goals={goals} editGoalType={editedType}>
      <GoalCreationPage>
        {editedType ? (
          <GoalEditingBody />
        ) : (
          <>
            <GoalCreationStepper />
            <GoalCreationBody />
          </>
        )}
      </GoalCreationPage>
    </GoalCreationProvider>
  );
}

function GoalCreationPage({children}: {children: ReactNode}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The two modes differ here only in the label. "Edit" is reachable only in the defining step, so
  // edit mode depends on the form being in that step.
  const {step, setStep, goalType, isEditMode, isValid, isSaving, submit} = useGoalCreationContext();
  const isDefining = step === GoalCreationStep.DefineGoal;
  useStepBack();

  // "Next" needs just a chosen goal, because the target is entered later. Saving needs a valid
  // form.
  const button = isDefining
    ? ({
        submitLabel: t(isEditMode ? 'edit' : 'create'),
        colorVariant: 'positive',
        disabled: !isValid,
        onSubmit: () => void submit(),
      } as const)
    : {submitLabel: t('next'), disabled: !goalType, onSubmit: () => setStep(GoalCreationStep.DefineGoal)};
  return (
    <FormPage gap="$24" step={step} loading={isSaving} {...button}>
      {children}
    </FormPage>
  );
}

/** Lets the header and Android back buttons return to the first step. */
function useStepBack() {
  const {step, setStep, isEditMode, isSaving} = useGoalCreationContext();
  // Edit mode has no first step to return to, so neither back button is taken over.
  const canGoBack = !isEditMode && step === GoalCreationStep.DefineGoal;
  const goBack = () => setStep(GoalCreationStep.SelectGoal);
  // Returning clears the goal, which would be lost if the save failed. So Android's back button leaves the form meanwhile.
  useBackButton(canGoBack && !isSaving, goBack);
  // While saving, this button is still passed but disabled, whereas the Android handler above is
  // switched off.
  useHeaderButton('left', canGoBack && {icon: 'ChevronLeftIcon', label: 'back', disabled: isSaving, onPress: goBack});
}

function GoalCreationStepper() {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  // The step is used as a number: Stepper gets it plus one, out of two. New steps have to keep the
  // values consecutive and raise that total.
  const {step} = useGoalCreationContext();
  return (
    <YStack gap="$16">
      <Text variant="title1" accessibilityRole="header">
        {t('set_goal')}
      </Text>
      <Stepper steps={2} currentStep={step + 1} />
    </YStack>
  );
}

function GoalCreationBody() {
  const {t} = useMobileTranslation();
  // The second step takes its header from the chosen spec, so presets and the custom goal share
  // one layout.
  const {step, selectedGoalSpec} = useGoalCreationContext();
  if (step === GoalCreationStep.SelectGoal) {
    return (
      <YStack gap="$16">
        <YStack gap="$4">
          <Text variant="title2">{t('goals.select_a_goal')}</Text>
          <Text color="$textSecondary">{t('common.pick_one')}</Text>
        </YStack>
        <SelectGoalStepBody />
      </YStack>
    );
  }
  return (
    <YStack gap="$24">
      {selectedGoalSpec && (
        <GoalHeader
          icon={selectedGoalSpec.icon}
          title={selectedGoalSpec.title}
          subtitle={selectedGoalSpec.description}
        />
      )}
      <CreateGoalSecondStep />
    </YStack>
  );
}

function SelectGoalStepBody() {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  // Object.values follows the order of keys in ActivityGoal, so reordering that constant reorders
  // the options. A preset is offered only while its goal type is available: with an existing steps
  // goal, dailySteps drops out. The custom goal has no type yet, so it's kept regardless.
  const {specs, goalType, setGoalType, availableGoalTypes} = useGoalCreationContext();
  return (
    <RadioGroup accessibilityLabel={t('select_a_goal')} value={goalType} onChange={setGoalType}>
      {Object.values(ActivityGoal)
        .map(type => specs[type])
        .filter(spec => spec.type === ActivityGoal.Custom || availableGoalTypes.includes(spec.goal))
        .map(({type, title}) => (
          <RadioGroup.Item key={type} value={type} label={title} />
        ))}
    </RadioGroup>
  );
}

function CreateGoalSecondStep() {
  const {selectedGoalSpec} = useGoalCreationContext();
  // After this check, comparing with Custom narrows the union, so the preset form receives a spec
  // that has a unit and a default value.
  if (!selectedGoalSpec) return null;
  return selectedGoalSpec.type === ActivityGoal.Custom ? (
    <CreateCustomGoalForm />
  ) : (
    <CreateSpecificGoalForm spec={selectedGoalSpec} />
  );
}

function GoalEditingBody() {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {editGoalType} = useGoalCreationContext();
  // The order of props matters below: the entry is spread over the generic icon and title and
  // replaces them. A type without an entry spreads nothing, so the generic ones remain.
  const specs = useEditGoalSpecMap();
  return (
    <YStack gap="$24">
      <Text variant="title1" accessibilityRole="header">
        {t('edit_goal')}
      </Text>
      {editGoalType && (
        <GoalHeader
          icon={getGoalIconName(editGoalType)}
          title={t(editGoalType)}
          {...specs[editGoalType]}
          subtitle={t('define_your_target')}
        />
      )}
      <CreateCustomGoalForm />
    </YStack>
  );
}

interface GoalHeaderProps {
  icon: IconName;
  title: string;
  subtitle: string;
}

const GoalHeader = ({icon, title, subtitle}: GoalHeaderProps) => (
  <XStack gap="$12" ai="center">
    <Avatar size="lg" icon={<Avatar.Icon name={icon} />} />
    <YStack f={1} gap="$4">
      <Text variant="title2">{title}</Text>
      <Text color="$textSecondary">{subtitle}</Text>
    </YStack>
  </XStack>
);
