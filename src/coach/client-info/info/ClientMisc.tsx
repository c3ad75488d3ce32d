/*
 * Shows one client's facts as a scrolling page of titled values, with an editable private note at
 * the end. The profile's timestamps are converted to dates first; then the functions in
 * clientFacts turn nested, often missing data into display text or translation keys. A missing
 * value is worded by what is known: after a partial load it reads as not available, while after a
 * full load it can mean "not sent" or zero. The lead notes and the private note are left out when
 * the coach has team collaboration.
 */
import {memo, type ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {ClientMisc_ProfileFragment} from '@/api/operations/clients/ClientInfo.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {formatLocaleNumber, useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {mapNumsToDates} from '@/shared/dates';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Text, XStack, YStack} from '@/ui';

import {getGoalText, getLocationsText, getMacroSplitText, getWeeksLeft} from './clientFacts';
import {PrivateNote} from './PrivateNote';

const day: FormatDateOptions = {format: 'date', weekday: 'short', year: 'numeric'};

interface ClientMiscProps {
  profile: ClientMisc_ProfileFragment;
  /** Some fields failed to load, so a missing value may exist on the server. */
  isIncomplete?: boolean;
}

/**
 * With memo, a render of the parent is skipped here while profile and isIncomplete keep their
 * identity. Changes that arrive through the hooks below still render it.
 */
export const ClientMisc = memo(function ClientMisc({profile, isIncomplete = false}: ClientMiscProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'info'});
  const {t: tUnits} = useMobileTranslation({keyPrefix: 'units'});
  const {formatDate} = useFormatDate(day);
  const now = useNow();
  const {teamCollaboration} = useCoachFeatures();
  const {bottom} = useSafeAreaInsets();

  // The date formatter and getWeeksLeft need Date objects, so read periods and plans from this
  // converted copy. getGoalText reads no dates and can take the profile as it came.
  const {clientPeriod, fitnessPackage, workoutPreferences, lead} = mapNumsToDates(profile);
  // The sent date, macro split and calories below all come from this first plan. With an empty
  // list it is undefined, and each of them falls back.
  const mealPlan = fitnessPackage?.mealPlans?.[0];
  const notAvailable = t('not_applicable');
  const formatOptionalDate = (date: Date | null | undefined, none: string) => (date ? formatDate(date) : none);
  // "Not sent" is a statement about the client, so it is made only after a complete load.
  // Otherwise a plan could exist that just didn't arrive.
  const notSentText = isIncomplete ? notAvailable : t('not_sent');
  // After a partial load, both fields must be present before the goal is worked out. An empty
  // measurement list is truthy and counts as loaded, so it still leads to the "no measurements"
  // text.
  const isGoalLoaded = !isIncomplete || Boolean(profile.weightGoal && profile.measurementHistory);
  // Two falsy results are kept apart in the output: false (not loaded) shows "not available", and
  // undefined (unknown goal type) shows an empty value.
  const goal = isGoalLoaded && getGoalText(profile);
  const weeks = getWeeksLeft(clientPeriod?.endAt, now);
  const macroSplit = getMacroSplitText(mealPlan, t('no_meal_plans'));
  // The check in the output is for truthiness, so a goal of 0 also shows as not available.
  const calories = mealPlan?.calorieGoalForProfile;

  // A complete profile without a client period shows 0 weeks and a commitment of 0; an incomplete
  // one shows "not available" for both. The key on PrivateNote remounts it for another client, so
  // that one client's input state isn't carried over to the next.
  return (
    <KeyboardAvoidingScrollView extraOffset={20} bounces={false} keyboardShouldPersistTaps="handled">
      <YStack px="$16" pt="$8" pb={bottom + 32} gap="$20">
        <Row>
          <Col title={t('start_date')} value={formatOptionalDate(clientPeriod?.startAt, notAvailable)} />
          <Col title={t('end_date')} value={formatOptionalDate(clientPeriod?.endAt, notAvailable)} />
        </Row>
        <Row>
          <Col title={t('meal_plan_sent')} value={formatOptionalDate(mealPlan?.publishedAt, notSentText)} />
          <Col
            title={t('workout_plan_sent')}
            value={formatOptionalDate(fitnessPackage?.latestWorkoutPlanSentAt, notSentText)}
          />
        </Row>
        <Row>
          <Col title={t('goal')} value={goal ? t(goal) : isGoalLoaded ? '' : notAvailable} />
          <Col
            title={t('time_left')}
            value={isIncomplete && !clientPeriod ? notAvailable : `${weeks} ${t(weeks === 1 ? 'week' : 'weeks')}`}
          />
        </Row>
        <Row>
          <Col
            title={t('minimum_commitment')}
            value={
              isIncomplete && !clientPeriod
                ? notAvailable
                : t('minimum_commitment_value', {count: clientPeriod?.minimumCommitment ?? 0})
            }
          />
        </Row>
        <Row>
          <Col title={t('workout_frequency')} value={String(workoutPreferences?.workoutsPerWeek ?? notAvailable)} />
          <Col title={t('workout_location')} value={getLocationsText(workoutPreferences?.locations, notAvailable)} />
        </Row>
        {macroSplit !== undefined && (
          <Row>
            <Col title={t('macro_split')} value={macroSplit} />
          </Row>
        )}
        <Row>
          <Col
            title={t('daily_calories')}
            value={
              calories
                ? `${formatLocaleNumber(calories, {isGrouped: false, maximumFractionDigits: 0})} ${tUnits('kcal')}`
                : notAvailable
            }
          />
        </Row>
        {!teamCollaboration && (
          <>
            <Row>
              <Col title={t('lead_notes')} value={lead?.note || notAvailable} />
            </Row>
            <PrivateNote key={profile.id} profileId={profile.id} note={profile.note} />
          </>
        )}
      </YStack>
    </KeyboardAvoidingScrollView>
  );
});

const Row = ({children}: {children: ReactNode}) => <XStack gap="$16">{children}</XStack>;

/**
 * Columns in a row share the width equally, and a single one fills it. The minimum width of 0 lets
 * a column shrink below its content, so a long value wraps instead of pushing its neighbour aside.
 */
const Col = ({title, value}: {title: string; value: string}) => (
  <YStack f={1} miw={0} gap="$4">
    <Text variant="subtitle2" color="$textSecondary">
      {title}
    </Text>
    <Text selectable>{value}</Text>
  </YStack>
);
