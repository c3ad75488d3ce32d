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
const sunday = startOfWeek(initialDate);
const {width} = Dimensions.get('window');
const INITIAL_PAGE = 10;

/** Null stands for today. */
const getPickedDate = () => todayScreenStore.get(widgetDateAtom);

const settled = () => waitMs(200);

/** Swipes until the strip rests on the page. Gives the date that was selected while the finger still held the strip. */
async function swipeTo(page: number) {
  const [strip] = screen.getAllByRole('button', {includeHiddenElements: true});
  const at = (position: number) => ({
    nativeEvent: {
      contentOffset: {x: position * width, y: 0},
      contentSize: {width: 21 * width, height: 60},
      layoutMeasurement: {width, height: 60},
    },
  });
  fireEvent(strip!, 'scrollBeginDrag', at(page));
  fireEvent.scroll(strip!, at(page - 0.4));
  await settled();
  const whileHeld = getPickedDate();
  fireEvent(strip!, 'scrollEndDrag', at(page - 0.4));
  fireEvent.scroll(strip!, at(page));
  fireEvent(strip!, 'momentumScrollEnd', at(page));
  await settled();
  return whileHeld;
}

beforeEach(async () => {
  setClock(initialDate);
  todayScreenStore.set(widgetDateAtom, null);
  await renderScreen(CalendarStripWidget);
  await screen.findByText('Wednesday, March 4');
});
afterEach(() => jest.useRealTimers());

it('shows the day that is pressed', async () => {
  await userEvent.press(screen.getByRole('button', {name: 'Friday, March 6'}));
  expect(screen.getByText('Friday, March 6')).toBeVisible();
  expect(screen.getByRole('button', {selected: true, name: 'Friday, March 6'})).toBeVisible();
  expect(getPickedDate()).toEqual(addDays(sunday, 5));
});

describe('a picked day', () => {
  beforeEach(() => userEvent.press(screen.getByRole('button', {name: 'Tuesday, March 3'})));

  it('stays until the user comes back on another day', async () => {
    setAppState('background');
    setAppState('active');
    expect(screen.getByText('Tuesday, March 3')).toBeVisible();
    setAppState('background');
    setClock(addDays(initialDate, 2));
    setAppState('active');
    expect(screen.getByText('Friday, March 6')).toBeVisible();
  });

  it('stays over midnight for who is in the middle of it, also after a look at another app', async () => {
    setAppState('background');
    setAppState('active');
    setClock(addDays(initialDate, 1));
    setAppState('active');
    setAppState('background');
    setAppState('active');
    expect(screen.getByText('Tuesday, March 3')).toBeVisible();
  });

  it('goes with the login', () => {
    screen.unmount();
    expect(getPickedDate()).toBeNull();
  });
});

it('moves to the first day of the week that is swiped to, and back to today', async () => {
  expect(await swipeTo(INITIAL_PAGE + 1)).toBeNull();
  expect(getPickedDate()).toEqual(addDays(sunday, 7));
  await swipeTo(INITIAL_PAGE);
  expect(getPickedDate()).toBeNull();
});
