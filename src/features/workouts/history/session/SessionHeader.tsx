/*
 * Shows what a session was and when it took place, and offers to edit or delete it. SessionHeader
 * builds the menu and the delete state once and passes them to one of two layouts, chosen by a
 * coach feature flag. The old layout draws title and menu in the page; the new one puts them into
 * the navigator's header and leaves plan name and time in the page.
 */
import {useNavigation} from '@react-navigation/native';
import {format} from 'date-fns';
import {enUS} from 'date-fns/locale/en-US';
import {useLayoutEffect} from 'react';
import {ActivityIndicator} from 'react-native';

import {WorkoutHistorySessionScreenHeader_ArchiveClientWorkoutDocument as ArchiveClientWorkoutMutation} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {NO_BREAK_SPACE, useLocale, useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {useHeaderButton} from '@/shared/navigation';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {useDeleteWorkout} from '@/shared/workouts/log';
import {ActionSheet, Separator, Stack, Text, XStack, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {legacyColors, LegacyText, MaterialCommunityIcon} from '@/ui/legacy';

import {type MenuItem, SideMenu} from './SideMenu';

interface Interval {
  start: Date;
  end: Date;
}

interface SessionHeaderProps {
  /**
   * The logged workout: the one that is deleted, or opened again for editing.
   */
  clientWorkoutId: string;
  /**
   * This and the session id serve just to open the editor.
   */
  workoutPlanVersionId: string;
  workoutSessionId: string;
  interval: Interval;
  workoutPlanName: string | null;
  sessionName: string | null;
  /**
   * The old layout hides the plan name if this is true; the new one doesn't read it.
   */
  isClientCreated: boolean;
  /** False if the planned session was deleted. */
  isEditable: boolean;
  /** Called when the title scrolls into or out of view. */
  setHeaderTextVisible: (isVisible: boolean) => void;
}

/**
 * "as const" keeps the literal types, since plain strings would be too wide for options that
 * accept fixed words.
 */
const DAY = {day: 'numeric', month: 'short', year: 'numeric', hour: 'numeric', minute: 'numeric'} as const;
const ENGLISH_TIME = `hh:mm${NO_BREAK_SPACE}a`;

/** "Mar 04, 2024, 07:05 AM - 08:10 AM" in English; other languages use their usual date format. */
function useIntervalText({start, end}: Interval) {
  // Called before the early return, so that the same hooks run whatever the language is.
  const {formatDate} = useFormatDate();
  if (useLocale() !== 'en-US') return `${formatDate(start, DAY)} - ${formatDate(end, {format: 'time'})}`;
  // The no-break space in ENGLISH_TIME keeps "07:05" and "AM" on one line. Naming the locale makes
  // the month and AM/PM independent of date-fns' default.
  return `${format(start, `LLL dd, yyyy, ${ENGLISH_TIME}`, {locale: enUS})} - ${format(end, ENGLISH_TIME, {locale: enUS})}`;
}

export function SessionHeader({
  clientWorkoutId,
  workoutPlanVersionId,
  workoutSessionId,
  isEditable,
  setHeaderTextVisible,
  ...texts
}: SessionHeaderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {newTrainingTracker} = useCoachFeatures();
  // One shared state for both layouts: confirmDelete goes into the menu, and isDeleting replaces
  // the menu button with a spinner or marks it as loading.
  const {isDeleting, confirmDelete} = useDeleteWorkout(clientWorkoutId, {
    module: 'WorkoutHistorySessionScreen',
    mutation: ArchiveClientWorkoutMutation,
  });
  // Both editors take the same parameters, so the flag changes nothing but the screen's name.
  const edit = () =>
    navigation.navigate(newTrainingTracker ? 'TrainingSessionScreen' : 'WorkoutActivity', {
      index: 0,
      workoutSessionId,
      workoutPlanVersionId,
      clientWorkoutId,
    });
  // Delete is offered in either case. Edit needs the planned session and comes first when it is
  // there.
  const menuItems = [
    ...(isEditable ? [{title: t('edit'), onPress: edit}] : []),
    {title: t('delete'), onPress: confirmDelete},
  ];
  const header = {...texts, menuItems, isDeleting};
  // The new layout has no collapsing title, so setHeaderTextVisible is never called for it.
  // CollapsingPage.Title is used just in the case where SessionWrapper builds a CollapsingPage.
  if (newTrainingTracker) return <SessionHeader_New {...header} />;
  return (
    <CollapsingPage.Title onVisibleChange={setHeaderTextVisible}>
      <SessionHeader_Old {...header} />
    </CollapsingPage.Title>
  );
}

interface HeaderTextsProps extends Pick<
  SessionHeaderProps,
  'interval' | 'workoutPlanName' | 'sessionName' | 'isClientCreated'
> {
  menuItems: readonly MenuItem[];
  isDeleting: boolean;
}

/**
 * While deleting, the spinner takes the menu's place, so no second action can be started from it.
 * Its top margin of 5 is the same as the menu's.
 */
function SessionHeader_Old({
  interval,
  workoutPlanName,
  sessionName,
  isClientCreated,
  menuItems,
  isDeleting,
}: HeaderTextsProps) {
  const intervalText = useIntervalText(interval);
  return (
    <YStack px="$16" pt="$24">
      {!isClientCreated && (
        <LegacyText variant="caption" color="text.secondaryText">
          {workoutPlanName}
        </LegacyText>
      )}
      <XStack jc="space-between" gap="$8">
        <LegacyText variant="h4" flexShrink={1} accessibilityRole="header">
          {sessionName}
        </LegacyText>
        {isDeleting ? (
          <Stack width={32} height={32} mt={5} jc="center">
            <ActivityIndicator aria-label={getAccessibleName('progress')} color={legacyColors.secondaryText} />
          </Stack>
        ) : (
          <SideMenu menuItems={menuItems} IconButton={Dots} style={{marginTop: 5}} />
        )}
      </XStack>
      <LegacyText variant="caption" color="text.secondaryText">
        {intervalText}
      </LegacyText>
    </YStack>
  );
}

/**
 * Defined outside the component so that its identity stays the same between renders; a new
 * function each time would make React remount the icon.
 */
const Dots = () => <MaterialCommunityIcon name="dots-vertical" size="8" />;

/**
 * Renders little itself and works mostly through effects on the navigator's header. The menu items
 * are renamed from title to label, as the action sheet expects.
 */
function SessionHeader_New({interval, workoutPlanName, sessionName, menuItems, isDeleting}: HeaderTextsProps) {
  const intervalText = useIntervalText(interval);
  const navigation = useNavigation();
  const openMenu = () => ActionSheet.show({actions: menuItems.map(({title, onPress}) => ({label: title, onPress}))});
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', loading: isDeleting, onPress: openMenu});
  // A layout effect sets the title before the screen is painted, so the registered empty title
  // doesn't flash first. It runs again when the name changes.
  useLayoutEffect(() => navigation.setOptions({title: sessionName ?? ''}), [navigation, sessionName]);
  return (
    <>
      <YStack ai="center" gap="$4" p="$16">
        <Text variant="body2">{workoutPlanName}</Text>
        <Text variant="caption1">{intervalText}</Text>
      </YStack>
      <Separator />
    </>
  );
}
