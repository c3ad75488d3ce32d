/*
 * Drives the auto-saving input with fake timers, so that the delay between typing and saving can
 * be checked to the millisecond. The tests cover when `onSave` runs, which text is shown, and
 * which status appears beside it.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {ActivityIndicator, AppState} from 'react-native';

import {InputAutoSave} from './InputAutoSave';

const onSave = jest.fn();
beforeEach(() => {
  jest.useFakeTimers();
  // The mock is shared by all tests, so earlier calls would otherwise count in the next one.
  onSave.mockClear();
});
afterEach(() => jest.useRealTimers());

const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Note'), text);
/**
 * `act` lets React apply the state updates that the timers cause.
 */
const advance = (time: number) => act(() => jest.advanceTimersByTime(time));

it('saves the latest text once, a second after the last change', () => {
  render(<InputAutoSave label="Note" defaultText="Go" onSave={onSave} />);
  for (const text of ['Go ', 'Go s', 'Go slow']) {
    type(text);
    advance(400);
  }
  // The loop has already advanced 400 ms since the last change, so this reaches 999 ms and the
  // next step exactly 1000.
  advance(599);
  expect(onSave).not.toHaveBeenCalled();
  advance(1);
  expect(onSave.mock.calls).toEqual([['Go slow']]);
});

it('updates the displayed text from `defaultText` until the user types', () => {
  const {rerender} = render(<InputAutoSave label="Note" defaultText="Go" onSave={onSave} />);
  rerender(<InputAutoSave label="Note" defaultText="Go slow" onSave={onSave} />);
  expect(screen.getByLabelText('Note')).toHaveDisplayValue('Go slow');
  // An emptied field counts as typed text too: the later `defaultText` must not fill it again.
  type('');
  rerender(<InputAutoSave label="Note" defaultText="Stop" onSave={onSave} />);
  expect(screen.getByLabelText('Note')).toHaveDisplayValue('');
});

it('saves immediately on unmount and when the app goes to the background', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const {unmount} = render(<InputAutoSave label="Note" onSave={onSave} />);
  type('Slow');
  // Calls each registered listener by hand, since no real app state changes in the test. No time
  // is advanced, so the save can't come from the timer.
  act(() => listen.mock.calls.forEach(([, listener]) => listener('background')));
  expect(onSave.mock.calls).toEqual([['Slow']]);
  type('Slower');
  unmount();
  // Runs past the delay to show that neither text is saved a second time by a leftover timer.
  advance(1000);
  expect(onSave.mock.calls).toEqual([['Slow'], ['Slower']]);
});

it.each([
  {loading: false, isPending: false, hasSaved: true, error: undefined, shows: 'saved'},
  {loading: false, isPending: false, hasSaved: true, error: new Error('offline'), shows: 'nothing'},
  {loading: false, isPending: false, hasSaved: false, error: undefined, shows: 'nothing'},
  {loading: true, isPending: false, hasSaved: true, error: undefined, shows: 'spinner'},
  {loading: false, isPending: true, hasSaved: true, error: undefined, shows: 'spinner'},
  {loading: true, isPending: true, hasSaved: true, error: undefined, shows: 'nothing'},
])(
  'shows $shows if loading is $loading, a change is pending: $isPending, and the error is $error',
  ({isPending, shows, ...state}) => {
    render(<InputAutoSave label="Note" onSave={onSave} {...state} />);
    // A pending change can't be passed as a prop. Typing creates one, and it stays pending because
    // the clock isn't advanced.
    if (isPending) type('Slow');
    expect(screen.queryAllByText('Saved')).toHaveLength(shows === 'saved' ? 1 : 0);
    expect(screen.UNSAFE_queryAllByType(ActivityIndicator)).toHaveLength(shows === 'spinner' ? 1 : 0);
  },
);

it('has its own label with the legacy design', () => {
  // The `label` given here is ignored in this design, so the field is looked up by its built-in
  // label.
  render(<InputAutoSave useOldInput label="Unused" defaultText="Slow" onSave={onSave} />);
  fireEvent.changeText(screen.getByLabelText('Your note'), 'Slower');
  advance(1000);
  expect(onSave.mock.calls).toEqual([['Slower']]);
});
