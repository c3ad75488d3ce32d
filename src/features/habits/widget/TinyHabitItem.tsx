/*
 * Shows one habit as a list row whose checkbox adds or deletes the progress of the selected day.
 * The tick isn't local state: it is derived from the habit's progress list on each render. A tap
 * therefore shows up once useHabitProgress has changed the Apollo cache and a new habit object
 * arrives through the props.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {useDelay} from '@/core/react/useDelay';
import {Avatar, Checkbox, ListItem, Stack} from '@/ui';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {getTinyHabitIconName} from '../habitIcons';
import type {TinyHabit} from '../habitQueries';
import {withoutTrailingCommas} from '../habitTexts';
import {findProgressOn} from './habitDays';
import {useHabitProgress} from './useHabitProgress';

/** The checkbox changes only after the response. Dim it on slow connections, so that the tap doesn't seem lost. */
const SLOW_RESPONSE_MS = 200;

interface TinyHabitItemProps {
  tinyHabit: TinyHabit;
  /** The start of the row's day. */
  selectedDate: Date;
  isFirstTinyHabit: boolean;
  isLastTinyHabit: boolean;
}

function TinyHabitItemNoMemo({tinyHabit, selectedDate, isFirstTinyHabit, isLastTinyHabit}: TinyHabitItemProps) {
  const {id, behaviour, trigger, category, progress} = tinyHabit;
  const navigation = useNavigation();
  const {addHabitProgress, deleteHabitProgress, isSaving} = useHabitProgress(selectedDate);
  // The second isSaving ends the dimming at once when saving ends, whatever useDelay still returns
  // in that render.
  const isSlow = useDelay(SLOW_RESPONSE_MS, isSaving) && isSaving;
  // Compares calendar days, not times: progress tracked at 18:40 counts for a selectedDate of
  // 00:00 that day.
  const isDone = findProgressOn(selectedDate, progress) !== undefined;

  // The details screen gets this row's own callbacks, so a change made there shares the row's
  // saving state and dims its checkbox too.
  const open = () =>
    navigation.navigate('TinyHabitsDetailsScreen', {
      selectedDate,
      tinyHabitId: id,
      onCreateTinyHabitProgress: addHabitProgress,
      onDeleteTinyHabitProgress: deleteHabitProgress,
    });
  return (
    <ListItem
      title={withoutTrailingCommas(behaviour)}
      subtitle={trigger}
      startComponent={
        <Avatar
          disableControlledIcon
          icon={<Avatar.Icon name={getTinyHabitIconName(category)} size={20} color="$white" />}
        />
      }
      endComponent={
        <Stack opacity={isSlow ? 0.4 : 1}>
          <Checkbox
            checkState={isDone}
            onChange={() => void (isDone ? deleteHabitProgress(tinyHabit) : addHabitProgress(tinyHabit))}
          />
        </Stack>
      }
      backgroundColor={isDone ? '$alertBackgroundSuccess' : '$surfacePrimary'}
      isFirstItem={isFirstTinyHabit}
      isLastItem={isLastTinyHabit}
      onPress={open}
      hasEndControl
    />
  );
}

/** Re-renders only if the data has changed. */
export const TinyHabitItem = memo(TinyHabitItemNoMemo, isDeepEqual);
