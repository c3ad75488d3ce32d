/*
 * Renders the content of each step of the habit form and loads the suggestions behind it. The
 * steps keep no state: they write to the surrounding `Form` by field name, and custom texts go to
 * the `habit` object they receive. `useSuggestions` narrows the loaded suggestions by category,
 * then by behaviour, so the triggers on offer depend on both earlier answers. `TextStep` serves
 * the two text steps and switches between a list of options and a plain input.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {TinyHabitsCreateScreen_TinyHabitMetadataDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {TinyHabitCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Alert, Avatar, Form, Illustration, Select, Stack, Text, XStack, YStack} from '@/ui';
import {ListItemContent} from '@/ui/rows/ListItemContent';

import {getTinyHabitIconName} from '../habitIcons';
import {MAX_HABIT_TEXT_LENGTH} from '../habitTexts';
import type {HabitText, useHabitForm} from './useHabitForm';

/**
 * Shown in this order. `Owned` is the one area whose text steps skip suggestions and use a plain
 * input.
 */
const focusAreas = [
  TinyHabitCategory.Overeating,
  TinyHabitCategory.Activity,
  TinyHabitCategory.MentalWellbeing,
  TinyHabitCategory.Sleep,
  TinyHabitCategory.Owned,
];

/**
 * `create_habit_intro_2` has to hold one step per line, each starting with its number and a space.
 * The lines serve as React keys, so no two may be equal.
 */
export function InfoStep() {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  return (
    <YStack gap="$16">
      <Stack ai="center">
        <Illustration name="PlannerIllustration" />
      </Stack>
      <Text variant="title2" accessibilityRole="header">
        {t('create_habit_intro_title')}
      </Text>
      <Text>{t('create_habit_intro_1').trim()}</Text>
      <YStack pl="$16">
        {t('create_habit_intro_2')
          .split('\n')
          .map(step => (
            <NumberedStep key={step} step={step} />
          ))}
      </YStack>
    </YStack>
  );
}

/** Indents wrapped lines below the text, not the number. */
function NumberedStep({step}: {step: string}) {
  // "1. Drink water" gives "1." as the number and "Drink water" as the text.
  const [number, ...text] = step.split(' ');
  return (
    <XStack gap="$4">
      <Text minWidth={14}>{number}</Text>
      <Text fs={1}>{text.join(' ')}</Text>
    </XStack>
  );
}

/**
 * The labels are looked up by enum value, so a new focus area also needs a translation under
 * `habits.category`.
 */
export function CategoryStep() {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  return (
    <YStack gap="$16">
      <Text variant="title2" accessibilityRole="header">
        {t('category_select_title')}
      </Text>
      <Form.Select
        name="category"
        variant="inline"
        listHeader={t('category_select_title')}
        options={focusAreas.map(value => ({value, label: t(`category.${value}`)}))}
      />
    </YStack>
  );
}

/** Called when the form opens, so that the suggestions have loaded by the time they're needed. */
export function useSuggestions({category, behaviour}: ReturnType<typeof useHabitForm>) {
  // Takes no variables: switching the category filters the same result and sends no new request.
  const {data, networkStatus} = useQuery(TinyHabitsCreateScreen_TinyHabitMetadataDocument);
  const suggestions = data?.tinyHabitSuggestions?.filter(suggestion => suggestion.category === category) ?? [];
  // A failed query has a status above `ready`, so loading ends and the user can still enter a
  // custom text. Triggers are found by the exact behaviour text, so a custom behaviour that equals
  // no suggestion gets an empty list.
  return {
    isLoading: !data && networkStatus < NetworkStatus.ready,
    behaviours: suggestions.flatMap(suggestion => suggestion.behaviour ?? []),
    triggers: suggestions.find(suggestion => suggestion.behaviour === behaviour)?.triggers ?? [],
  };
}

/**
 * Both objects come from the screen, so they survive when a step unmounts.
 */
interface HabitTextStepProps {
  habit: ReturnType<typeof useHabitForm>;
  suggestions: ReturnType<typeof useSuggestions>;
}

/**
 * Passes undefined for `Owned`, not an empty array, because `TextStep` would still show a list for
 * an empty one.
 */
export function BehaviourStep({habit, suggestions: {isLoading, behaviours}}: HabitTextStepProps) {
  const {t} = useMobileTranslation({keyPrefix: 'habits.category'});
  if (isLoading) return <CenteredActivityIndicator />;
  return (
    <TextStep
      name="behaviour"
      title={habit.category ? t(habit.category) : ''}
      habit={habit}
      suggestions={habit.category === TinyHabitCategory.Owned ? undefined : behaviours}
    />
  );
}

export function TriggerStep({habit, suggestions: {triggers}}: HabitTextStepProps) {
  // A custom behaviour usually has no triggers, and a list with nothing but the custom row would
  // be pointless, so the plain input is used.
  const hasNoSuggestions = habit.category === TinyHabitCategory.Owned || triggers.length === 0;
  return (
    <TextStep
      name="trigger"
      title={habit.behaviour}
      habit={habit}
      suggestions={hasNoSuggestions ? undefined : triggers}
    />
  );
}

interface TextStepProps {
  /**
   * Names the form field and also completes translation keys: 'trigger' leads to
   * `habits.set_trigger` and `habits.trigger_info`.
   */
  name: HabitText;
  title: string;
  habit: ReturnType<typeof useHabitForm>;
  /** Options, with a last row for custom text. Without them, there is only a text field. */
  suggestions?: readonly string[];
}

/**
 * In the list, typed text goes to `customTexts` while the form holds only the selected option. In
 * the plain input, the text is the form value itself.
 */
function TextStep({name, title, habit: {category, customTexts, setCustomText}, suggestions}: TextStepProps) {
  const {t} = useMobileTranslation();
  const subtitle = t(`habits.set_${name}`);
  return (
    <>
      <TinyHabitsCreateScreenHeader title={title} subtitle={subtitle} category={category} />
      {suggestions ? (
        <Form.Select
          name={name}
          variant="inline"
          listHeader={subtitle}
          options={suggestions.map(text => ({value: text, label: text}))}
          freeFormItem={
            <Select.FreeTextItem
              label={t('common.custom')}
              value={customTexts[name]}
              onChangeText={text => setCustomText(name, text)}
            />
          }
        />
      ) : (
        <YStack gap="$16">
          <Form.Input name={name} label={t(`habits.${name}`)} maxInputLength={MAX_HABIT_TEXT_LENGTH} />
          <Alert text={t(`habits.${name}_info`)} />
        </YStack>
      )}
    </>
  );
}

interface TinyHabitsCreateScreenHeaderProps {
  title: string;
  subtitle: string;
  category: TinyHabitCategory | undefined;
}

const TinyHabitsCreateScreenHeader = ({title, subtitle, category}: TinyHabitsCreateScreenHeaderProps) => (
  <Stack mb="$32">
    <ListItemContent
      title={title}
      subtitle={subtitle}
      startComponent={<Avatar size="lg" icon={<Avatar.Icon name={getTinyHabitIconName(category)} />} />}
    />
  </Stack>
);
