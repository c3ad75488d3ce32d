/*
 * Drives the calendar strip by taps, swipes, app switches and clock changes, and reads the picked
 * date from the store that Today's widgets share. Each test starts on Wednesday, March 4, with
 * nothing picked. The store outlives a test, so it is cleared before each render, and the clock is
 * set first because the widget reads today from it.
 */
import {fireEvent, screen, userEvent} from '@testing-library/react-native';
import {addDays, startOfWeek} from 'date-fns';
import {Dimensions} from 'react-native';

import {todayScreenStore, widgetDateAtom} from '@/shared/periods';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {CalendarStripWidget} from './CalendarStripWidget';

/** A Wednesday in US English, where weeks start on Sunday. */
const initialDate = new Date(2026, 2, 4, 14, 30);
/**
 * March 1, the first day of the week on the initial page.
 */
const sunday = startOfWeek(initialDate);
const {width} = Dimensions.get('window');
/**
 * Ten weeks come before the current one, so its page has index 10 of 21.
 */
const INITIAL_PAGE = 10;

/** Null means today. */
const getPickedDate = () => todayScreenStore.get(widgetDateAtom);

const waitForStrip = () => waitMs(200);

/** Swipes to the page. Returns the date that was selected during the drag. */
async function swipeTo(page: number) {
  // The strip itself has no role to find it by. An event fired on a button inside it goes up to
  // the nearest parent that handles it, so the first button will do.
  const [strip] = screen.getAllByRole('button', {includeHiddenElements: true});
  const at = (position: number) => ({
    nativeEvent: {
      contentOffset: {x: position * width, y: 0},
      contentSize: {width: 21 * width, height: 60},
      layoutMeasurement: {width, height: 60},
    },
  });
  fireEvent(strip!, 'scrollBeginDrag', at(page));
  // At 0.4 pages before the target, the target is already the nearest page: 10.6 for page 11. A
  // strip that selected during scrolling would do it here, while the finger is still down.
  fireEvent.scroll(strip!, at(page - 0.4));
  await waitForStrip();
  const whileHeld = getPickedDate();
  // Letting go is followed by the scroll to the full page and the end of the momentum, as on a
  // phone. The selection is expected only after this.
  fireEvent(strip!, 'scrollEndDrag', at(page - 0.4));
  fireEvent.scroll(strip!, at(page));
  fireEvent(strip!, 'momentumScrollEnd', at(page));
  await waitForStrip();
  return whileHeld;
}

beforeEach(async () => {
  setClock(initialDate);
  todayScreenStore.set(widgetDateAtom, null);
  await renderScreen(CalendarStripWidget);
  await screen.findByText('Wednesday, March 4');
});
afterEach(() => jest.useRealTimers());

it('selects the tapped day', async () => {
  await userEvent.press(screen.getByRole('button', {name: 'Friday, March 6'}));
  expect(screen.getByText('Friday, March 6')).toBeVisible();
  expect(screen.getByRole('button', {selected: true, name: 'Friday, March 6'})).toBeVisible();
  // Sunday, March 1 plus five days, at midnight: the picked date has no time of day.
  expect(getPickedDate()).toEqual(addDays(sunday, 5));
});

describe('a selected day', () => {
  beforeEach(() => userEvent.press(screen.getByRole('button', {name: 'Tuesday, March 3'})));

  // Going away and returning on March 4 keeps Tuesday. Returning on March 6 drops it, so the
  // heading shows the new today, a Friday.
  it('is kept until the user returns to the app on another day', async () => {
    setAppState('background');
    setAppState('active');
    expect(screen.getByText('Tuesday, March 3')).toBeVisible();
    setAppState('background');
    setClock(addDays(initialDate, 2));
    setAppState('active');
    expect(screen.getByText('Friday, March 6')).toBeVisible();
  });

  // Midnight passes while the app is in front, and the later absence starts and ends on March 5.
  // Only an absence that spans two days may reset the selection, so the earlier one on March 4
  // must not count.
  it('is kept past midnight after a quick app switch', async () => {
    setAppState('background');
    setAppState('active');
    setClock(addDays(initialDate, 1));
    setAppState('active');
    setAppState('background');
    setAppState('active');
    expect(screen.getByText('Tuesday, March 3')).toBeVisible();
  });

  it('is reset when the widget unmounts on logout', () => {
    screen.unmount();
    expect(getPickedDate()).toBeNull();
  });
});

// One page further starts on March 8, which gets selected. Back on the current page it is today
// rather than Sunday, and that is stored as null. The null from the first swipe shows that nothing
// changes during the drag.
it('selects the first day of a week after a swipe, and today in the current week', async () => {
  expect(await swipeTo(INITIAL_PAGE + 1)).toBeNull();
  expect(getPickedDate()).toEqual(addDays(sunday, 7));
  await swipeTo(INITIAL_PAGE);
  expect(getPickedDate()).toBeNull();
});
