/*
 * Shows the habits of the day selected for the widgets. The start of the day's interval serves as
 * the date for filtering and for the rows, while the whole interval becomes the query variables.
 * DayHabits then renders an error, skeleton rows, an invitation to add a habit, or the habits
 * themselves. Checkbox taps don't come back through this component: they change the cache that
 * useQuery watches, and that re-renders the list.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useMemo} from 'react';

import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useDateInterval, useWidgetDate} from '@/shared/periods';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Avatar, Card, ListItem} from '@/ui';

import {TINY_HABITS_WIDGET_QUERY} from '../habitQueries';
import {getHabitsOn} from './habitDays';
import {TinyHabitItem} from './TinyHabitItem';

/** Hidden for days in the future. */
export function TinyHabitsWidget() {
  const today = useToday();
  const {dayInterval} = useDateInterval(useWidgetDate());
  // Keeps one Date object for as long as the start of the interval stays the same, instead of
  // passing down a new object on every render.
  const day = useMemo(() => new Date(dayInterval.from), [dayInterval.from]);
  // For a future day DayHabits isn't mounted at all, so no query is sent either.
  return day > today ? null : <DayHabits day={day} variables={dayInterval} />;
}

interface DayHabitsProps {
  day: Date;
  variables: {from: string; to: string};
}

function DayHabits({day, variables}: DayHabitsProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {pageOrScreen} = useNavigationScreen();
  const query = useQuery(TINY_HABITS_WIDGET_QUERY, {variables});
  const {data, previousData} = query;
  if (hasLoadFailed(query, data?.me?.profile?.tinyHabits))
    return <FailedWidget header={t('habits.habits')} query={query} />;
  // A response that hasn't arrived counts as no habits. Both responses are filtered by the day now
  // selected: if 3 habits of the previous response had started by then, 3 skeleton rows appear,
  // and on the very first load 1.
  const getHabits = (response: typeof data) => getHabitsOn(day, response?.me?.profile?.tinyHabits ?? []);
  const habits = getHabits(data);
  // While another day loads, show as many skeleton rows as there were habits.
  const skeletonRows = data ? 0 : Math.max(getHabits(previousData).length, 1);

  return (
    <WidgetHeader
      mx="$16"
      header={t('habits.habits')}
      rightElement={
        habits.length > 0 &&
        pageOrScreen !== 'TodayScreen' && (
          <WidgetHeaderButton
            text={t('common.add_new')}
            onPress={() => navigation.navigate('TinyHabitsCreateScreen')}
          />
        )
      }
    >
      <Card p={0}>
        {Array.from({length: skeletonRows}, (_, index) => (
          <ListItem.Loading key={index} isLastItem={index === skeletonRows - 1} endSkeleton="checkbox" />
        ))}
        {data && habits.length === 0 && <TinyHabitEmptyState />}
        {habits.map((tinyHabit, index) => (
          <TinyHabitItem
            key={tinyHabit.id}
            tinyHabit={tinyHabit}
            selectedDate={day}
            isFirstTinyHabit={index === 0}
            isLastTinyHabit={index === habits.length - 1}
          />
        ))}
      </Card>
    </WidgetHeader>
  );
}

/**
 * Replaces the list on a day without habits. The header's button is left out then, so this row
 * leads to the creation screen instead.
 */
function TinyHabitEmptyState() {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  const navigation = useNavigation();
  return (
    <ListItem
      size="fit"
      title={t('add_habit')}
      subtitle={t('empty_habits_desc')}
      startComponent={<Avatar icon={<Avatar.Icon name="PlusIcon" />} />}
      showDivider={false}
      borderRadius="$16"
      onPress={() => navigation.navigate('TinyHabitsCreateScreen')}
    />
  );
}
