import {act, renderHook} from '@testing-library/react-native';
import {useForm} from 'react-hook-form';

import {useDefaultToToday} from './useDefaultToToday';

const evening = new Date(2027, 2, 10, 23, 50);
const nextMorning = new Date(2027, 2, 11, 11, 50);
const picked = new Date(2027, 2, 8);

beforeEach(() => jest.useFakeTimers({now: evening}));
afterEach(() => jest.useRealTimers());

it.each([
  ['today, is the new day in the morning', {isNew: true}, {}, nextMorning],
  ['picked, stays', {isNew: true}, {date: picked}, picked],
  ['stored, stays', {isNew: false}, {}, evening],
  ['begun at another time, begins there again', {isNew: true, getDate: () => picked}, {}, picked],
  ['today, stays once something is typed', {isNew: true}, {text: '30'}, evening],
  ['of a plan, goes on whatever is typed', {isNew: true, isPlan: true}, {text: 'Run'}, nextMorning],
  ['of a plan, stays once it is picked', {isNew: true, isPlan: true}, {date: picked}, picked],
])('a date in a form: %s', (_name, options, entered, expected) => {
  const {result} = renderHook(() => {
    const form = useForm({defaultValues: {date: evening, text: ''}});
    useDefaultToToday(form, {name: 'date', ...options});
    return form;
  });
  for (const [name, value] of Object.entries(entered))
    act(() => result.current.setValue(name as 'date', value as Date, {shouldDirty: true}));
  jest.setSystemTime(nextMorning);
  act(() => jest.advanceTimersToNextTimer());
  const {date} = result.current.getValues();
  expect(date.toDateString()).toBe(expected.toDateString());
});
