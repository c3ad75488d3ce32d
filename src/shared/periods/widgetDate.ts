import {atom, createStore} from 'jotai';
import {AppState} from 'react-native';

import {lookAgain, watchDay} from './watchedDay';

const shownDay = atom(watchDay(new Date()));
shownDay.onMount = setDay => {
  setDay(lookAgain);
  const subscription = AppState.addEventListener('change', state => {
    if (state === 'active') setDay(lookAgain);
  });
  return () => subscription.remove();
};

/** The date that the day-based widgets show: today until a day is picked. */
export const widgetDateAtom = atom(
  get => get(shownDay).date,
  (_get, set, date: Date) => set(shownDay, watchDay(date)),
);

/** The Today screen's own store: the day picked there moves its widgets, and nothing outside that screen. */
export const todayScreenStore = createStore();
