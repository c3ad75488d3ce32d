/*
 * Renders the hook in a real form at 23:50 under a fake clock, moves the clock to the next morning
 * and checks which day the field then holds. The cases differ in the hook's options and in whether
 * the user picks a date before midnight.
 */
import {act, renderHook} from '@testing-library/react-native';
import {useForm} from 'react-hook-form';

import {useTodayInForm} from './useTodayInForm';

const evening = new Date(2027, 2, 10, 23, 50);
const nextMorning = new Date(2027, 2, 11, 11, 50);
const picked = new Date(2027, 2, 8);

beforeEach(() => jest.useFakeTimers({now: evening}));
afterEach(() => jest.useRealTimers());

it.each([
  ['today, is the new day in the morning', {isNew: true}, null, nextMorning],
  ['picked, stays', {isNew: true}, picked, picked],
  ['stored, stays', {isNew: false}, null, evening],
  ['begun at another time, begins there again', {isNew: true, getDate: () => picked}, null, picked],
])('a date in a form: %s', (_name, options, pick, expected) => {
  const {result} = renderHook(() => {
    const form = useForm({defaultValues: {date: evening}});
    useTodayInForm(form, {name: 'date', ...options});
    return form;
  });
  if (pick) act(() => result.current.setValue('date', pick));
  // Setting the time fires no timers, so the next one is run explicitly for the hook to notice the
  // new day.
  jest.setSystemTime(nextMorning);
  act(() => jest.advanceTimersToNextTimer());
  const {date} = result.current.getValues();
  expect(date.toDateString()).toBe(expected.toDateString());
});
