/*
 * Loads the profile's habits and goals with one query and lists their streaks as cards.
 * `QueryContent` hands over the profile, `getStreakEntries` merges both lists into sorted entries,
 * and each entry becomes a card. A list that failed to load doesn't hide the other one: the cards
 * that are there stay, below an alert for trying again.
 */
import {useQuery} from '@apollo/client/react';
import {memo} from 'react';

import {YouScreenStreaks_StreaksDocument} from '@/api/operations/account/YouScreen.generated';
import {useConst} from '@/core/react/useConst';
import {TrackingGoalInfoLineUnit} from '@/features/activities/goals/TrackingGoalInfoLineUnit';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {useRefreshOnReturn} from '@/shared/navigation';
import {getDayInterval} from '@/shared/periods';
import {EmptyState, QueryContent, TabPage} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Text} from '@/ui';

import {getStreakEntries, type StreakEntry} from './streakEntries';
import {YouScreenStreakCard} from './YouScreenStreakCard';

interface YouScreenStreaksProps {
  /** Whether this tab is selected. Refreshes only then. */
  isFocused: boolean;
}

/** Sorted by length, longest first. */
export const YouScreenStreaks = memo(function YouScreenStreaks({isFocused}: YouScreenStreaksProps) {
  // Required by the query, but only limits the goals' logs, which aren't used here.
  const variables = useConst(() => getDayInterval(new Date()));
  const query = useQuery(YouScreenStreaks_StreaksDocument, {variables});
  useRefreshOnReturn(query.refetch, {isEnabled: isFocused});
  return (
    <QueryContent query={query} select={({me}) => me?.profile} showGoBackButton={false} module="YouScreenStreaks">
      {profile => {
        // The two lists can fail separately within one response, so each is checked on its own.
        const hasFailed = [profile.tinyHabits, profile.trackingGoalsWithLogs].some(list => hasLoadFailed(query, list));
        // `onRetry` is also the sign that something failed, so it must stay undefined if both
        // lists loaded. It repeats the whole query, not just the failed list.
        return <Streaks profile={profile} onRetry={hasFailed ? query.refetch : undefined} />;
      }}
    </QueryContent>
  );
});

interface StreaksProps {
  profile: Parameters<typeof getStreakEntries>[0];
  /** Set if some of the streaks failed to load. */
  onRetry?: () => Promise<unknown>;
}

function Streaks({profile, onRetry}: StreaksProps) {
  const {t} = useMobileTranslation();
  // The goal's type is part of the translation key, so each type that can occur needs a text under
  // `goals`.
  const entries = getStreakEntries(profile, type => t(`goals.${type}`));
  // No entries only means "no streaks yet" if both lists loaded. After a failure, the page below
  // shows the alert instead, even without any cards.
  if (entries.length === 0 && !onRetry) {
    return (
      <EmptyState
        illustration="AwardIllustration"
        headline={t('you.streaks.no_streaks_yet')}
        subtitle={t('you.streaks.streaks_empty_subtitle')}
      />
    );
  }
  return (
    <TabPage contentContainerStyle={{px: '$16', pt: '$4', pb: '$32', gap: '$12'}}>
      {onRetry && <RetryAlert onRetry={onRetry} />}
      {entries.map(entry => (
        <YouScreenStreakCard
          key={entry.id}
          title={entry.title}
          subtitle={<Subtitle {...entry} />}
          length={entry.streakDaysCount}
        />
      ))}
    </TabPage>
  );
}

/**
 * Goals show their daily target, habits their trigger. An entry without a goal is taken for a
 * habit.
 */
function Subtitle({goal, habit}: StreakEntry) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  if (!goal) return <Text color="$textSecondary">{habit?.trigger}</Text>;
  // Trimming and then adding a space gives exactly one space before the target, whether or not the
  // translation ends with one. It's inside the string because JSX drops whitespace at the end of a
  // line.
  return (
    <Text color="$textSecondary">
      {`${t('daily_goal').trim()} `}
      <TrackingGoalInfoLineUnit value={goal.target} displayUnit={goal.displayUnit} color="$textSecondary" />
    </Text>
  );
}
