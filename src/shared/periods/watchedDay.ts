import {isToday} from 'date-fns';

/** A day that a screen shows. One that was today goes with the calendar, any other was chosen and stays. */
export interface WatchedDay {
  date: Date;
  wasToday: boolean;
}

export const watchDay = (date: Date): WatchedDay => ({date, wasToday: isToday(date)});

/** The day to show now, some time after it was last looked at. */
export const lookAgain = (day: WatchedDay): WatchedDay =>
  day.wasToday && !isToday(day.date) ? watchDay(new Date()) : day;
