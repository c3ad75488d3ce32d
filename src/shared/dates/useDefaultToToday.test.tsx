/*
 * Renders a form together with `useDefaultToToday`, edits a field in some cases, moves the clock
 * past midnight and checks which day the form ends up with. Timers are faked, so the clock only
 * moves when a test moves it.
 */
import {act, renderHook} from '@testing-library/react-native';
import {useForm} from 'react-hook-form';

import {useDefaultToToday} from './useDefaultToToday';

/**
 * Months count from 0, so 2 is March.
 */
const evening = new Date(2027, 2, 10, 23, 50);
const nextMorning = new Date(2027, 2, 11, 11, 50);
const picked = new Date(2027, 2, 8);

beforeEach(() => jest.useFakeTimers({now: evening}));
afterEach(() => jest.useRealTimers());

it.each([
  ['moves to the new day after midnight', {isNew: true}, {}, nextMorning],
  ['keeps a date that the user has picked', {isNew: true}, {date: picked}, picked],
  ['keeps a stored date', {isNew: false}, {}, evening],
  ['uses the new value of getDate', {isNew: true, getDate: () => picked}, {}, picked],
  ['keeps the date once another field is edited', {isNew: true}, {text: '30'}, evening],
  ['moves the date of a plan even if another field is edited', {isNew: true, isPlan: true}, {text: 'Run'}, nextMorning],
  ['keeps a picked date of a plan', {isNew: true, isPlan: true}, {date: picked}, picked],
])('useDefaultToToday %s', (_name, options, entered, expected) => {
  const {result} = renderHook(() => {
    const form = useForm({defaultValues: {date: evening, text: ''}});
    useDefaultToToday(form, {name: 'date', ...options});
    return form;
  });
  // `setValue` marks a field as edited only with `shouldDirty`.
  for (const [name, value] of Object.entries(entered))
    act(() => result.current.setValue(name as 'date', value as Date, {shouldDirty: true}));
  // Setting the time doesn't fire timers, so the next line does, once the new day is in place.
  jest.setSystemTime(nextMorning);
  act(() => jest.advanceTimersToNextTimer());
  const {date} = result.current.getValues();
  // Compares days only, as the time of day may differ.
  expect(date.toDateString()).toBe(expected.toDateString());
});
