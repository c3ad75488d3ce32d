import {isSameDay, isToday} from 'date-fns';
import {memo, useEffect, useLayoutEffect, useMemo, useRef} from 'react';
import {FlatList, useWindowDimensions} from 'react-native';

import {useDateLocale} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Stack, Text, XStack} from '@/ui';
import {useVuiConfig} from '@/ui/theme/VexiaThemeProvider';

import {getDaysOfWeek, getPageOfDate, getWeekPages} from './weekPages';

/** A browser reports no end of a scroll. */
const SETTLED_AFTER_MS = 120;

interface CalendarStripProps {
  /** The strip is built around this date's week. */
  initialDate: Date;
  /** How many weeks there are before that week, and after it. */
  weeksNumber: number;
  selectedDate: Date;
  /** Called with the pressed day; after a swipe with the week's first day, or with `initialDate` back in its own week. */
  onSelectedDateChange: (date: Date) => void;
}

/** Weeks side by side, through which the user swipes and picks a day. */
export function CalendarStrip({initialDate, weeksNumber, selectedDate, onSelectedDateChange}: CalendarStripProps) {
  const {width} = useWindowDimensions();
  const {dateLocale: locale} = useDateLocale();
  const weeks = useMemo(() => getWeekPages({initialDate, weeksNumber, locale}), [initialDate, weeksNumber, locale]);
  const selectedPage = getPageOfDate(selectedDate, weeks[0]!);

  const list = useRef<FlatList<Date>>(null);
  const shownPage = useRef(weeksNumber);
  const isDragged = useRef(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settling.current), []);

  useLayoutEffect(() => {
    list.current?.scrollToOffset({offset: shownPage.current * width, animated: false});
  }, [width]);

  // A day that was picked elsewhere brings its week along.
  useEffect(() => {
    if (selectedPage === shownPage.current || !weeks[selectedPage]) return;
    shownPage.current = selectedPage;
    list.current?.scrollToOffset({offset: selectedPage * width, animated: true});
  }, [selectedPage, weeks, width]);

  const settle = (offset: number) => {
    clearTimeout(settling.current);
    if (isDragged.current) return;
    settling.current = setTimeout(() => {
      const page = Math.round(offset / width);
      const week = weeks[page];
      if (page === selectedPage || !week) return;
      shownPage.current = page;
      onSelectedDateChange(page === weeksNumber ? initialDate : week);
    }, SETTLED_AFTER_MS);
  };

  return (
    <FlatList
      ref={list}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      data={weeks}
      keyExtractor={(_, page) => String(page)}
      getItemLayout={(_, index) => ({length: width, offset: width * index, index})}
      initialScrollIndex={weeksNumber}
      initialNumToRender={1}
      windowSize={5}
      extraData={selectedDate}
      scrollEventThrottle={16}
      onScrollBeginDrag={() => {
        isDragged.current = true;
      }}
      onScrollEndDrag={event => {
        isDragged.current = false;
        settle(event.nativeEvent.contentOffset.x);
      }}
      onScroll={event => settle(event.nativeEvent.contentOffset.x)}
      renderItem={({item: week, index}) => (
        <WeekPage
          week={week}
          width={width}
          selectedDate={index === selectedPage ? selectedDate : null}
          onPressDay={onSelectedDateChange}
        />
      )}
    />
  );
}

interface WeekPageProps {
  week: Date;
  width: number;
  /** Null while the selected day is in another week. */
  selectedDate: Date | null;
  onPressDay: (date: Date) => void;
}

const spokenDate = {format: 'none', weekday: 'long', day: 'numeric', month: 'long'} as const;

const WeekPage = memo(({week, width, selectedDate, onPressDay}: WeekPageProps) => {
  const {formatDate} = useFormatDate(spokenDate);
  const days = useMemo(() => getDaysOfWeek(week), [week]);
  return (
    <XStack w={width} px="$12">
      {days.map(day => (
        <CalendarStripDayButton
          key={day.getTime()}
          date={day}
          label={formatDate(day)}
          isSelected={selectedDate !== null && isSameDay(day, selectedDate)}
          onPress={onPressDay}
        />
      ))}
    </XStack>
  );
});
WeekPage.displayName = 'WeekPage';

interface CalendarStripDayButtonProps {
  date: Date;
  /** The date in words, for those who hear it. */
  label: string;
  isSelected: boolean;
  onPress: (date: Date) => void;
}

const CalendarStripDayButton = memo(({date, label, isSelected, onPress}: CalendarStripDayButtonProps) => {
  const {getWeekDayLetter} = useVuiConfig().calendarStrip;
  const background = isToday(date) ? '$buttonSecondary' : 'transparent';
  return (
    <Stack
      f={1}
      ai="center"
      py="$8"
      gap="$4"
      br="$12"
      bg={isSelected ? '$buttonPrimary' : background}
      pressStyle={{bg: '$buttonSecondaryPressed'}}
      accessibilityRole="button"
      aria-label={label}
      aria-selected={isSelected}
      onPress={() => onPress(date)}
    >
      <Text variant="caption2" color={isSelected ? '$textInvertPrimary' : '$textSecondary'} maxFontSizeMultiplier={1.5}>
        {getWeekDayLetter(date)}
      </Text>
      <Text
        variant="button1Bold"
        color={isSelected ? '$textInvertPrimary' : '$textPrimary'}
        maxFontSizeMultiplier={1.5}
      >
        {date.getDate()}
      </Text>
    </Stack>
  );
});
CalendarStripDayButton.displayName = 'CalendarStripDayButton';
