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
  /** Some of it has failed: what isn't there isn't known, and may well exist. */
  hasGaps?: boolean;
}

/** What the coach looks up about a client: dates, plans, goals. */
export const ClientMisc = memo(function ClientMisc({profile, hasGaps = false}: ClientMiscProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'info'});
  const {t: tUnits} = useMobileTranslation({keyPrefix: 'units'});
  const {formatDate} = useFormatDate(day);
  const now = useNow();
  const {teamCollaboration} = useCoachFeatures();
  const {bottom} = useSafeAreaInsets();

  const {clientPeriod, fitnessPackage, workoutPreferences, lead} = mapNumsToDates(profile);
  const mealPlan = fitnessPackage?.mealPlans?.[0];
  const unknown = t('not_applicable');
  const formatOptionalDate = (date: Date | null | undefined, none: string) => (date ? formatDate(date) : none);
  const notSent = hasGaps ? unknown : t('not_sent');
  const isGoalKnown = !hasGaps || Boolean(profile.weightGoal && profile.measurementHistory);
  const goal = isGoalKnown && getGoalText(profile);
  const weeks = getWeeksLeft(clientPeriod?.endAt, now);
  const macroSplit = getMacroSplitText(mealPlan, t('no_meal_plans'));
  const calories = mealPlan?.calorieGoalForProfile;

  return (
    <KeyboardAvoidingScrollView extraOffset={20} bounces={false} keyboardShouldPersistTaps="handled">
      <YStack px="$16" pt="$8" pb={bottom + 32} gap="$20">
        <Row>
          <Col title={t('start_date')} value={formatOptionalDate(clientPeriod?.startAt, unknown)} />
          <Col title={t('end_date')} value={formatOptionalDate(clientPeriod?.endAt, unknown)} />
        </Row>
        <Row>
          <Col title={t('meal_plan_sent')} value={formatOptionalDate(mealPlan?.publishedAt, notSent)} />
          <Col
            title={t('workout_plan_sent')}
            value={formatOptionalDate(fitnessPackage?.latestWorkoutPlanSentAt, notSent)}
          />
        </Row>
        <Row>
          <Col title={t('goal')} value={goal ? t(goal) : isGoalKnown ? '' : unknown} />
          <Col
            title={t('time_left')}
            value={hasGaps && !clientPeriod ? unknown : `${weeks} ${t(weeks === 1 ? 'week' : 'weeks')}`}
          />
        </Row>
        <Row>
          <Col
            title={t('minimum_commitment')}
            value={
              hasGaps && !clientPeriod
                ? unknown
                : t('minimum_commitment_value', {count: clientPeriod?.minimumCommitment ?? 0})
            }
          />
        </Row>
        <Row>
          <Col title={t('workout_frequency')} value={String(workoutPreferences?.workoutsPerWeek ?? unknown)} />
          <Col title={t('workout_location')} value={getLocationsText(workoutPreferences?.locations, unknown)} />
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
                : unknown
            }
          />
        </Row>
        {!teamCollaboration && (
          <>
            <Row>
              <Col title={t('lead_notes')} value={lead?.note || unknown} />
            </Row>
            <PrivateNote key={profile.id} profileId={profile.id} note={profile.note} />
          </>
        )}
      </YStack>
    </KeyboardAvoidingScrollView>
  );
});

const Row = ({children}: {children: ReactNode}) => <XStack gap="$16">{children}</XStack>;

const Col = ({title, value}: {title: string; value: string}) => (
  <YStack f={1} miw={0} gap="$4">
    <Text variant="subtitle2" color="$textSecondary">
      {title}
    </Text>
    <Text selectable>{value}</Text>
  </YStack>
);
