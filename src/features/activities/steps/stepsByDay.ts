/*
 * Passes step logs to `getAmountsByDay`, with `count` as the amount of each log.
 */
import {type DayLog, getAmountsByDay} from '../overview/chart/amountsByDay';

export const getStepsByDay = (logs: readonly (DayLog & {count?: number | null})[] | null | undefined) =>
  getAmountsByDay(logs, ({count}) => count);
