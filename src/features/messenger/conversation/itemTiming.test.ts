/*
 * Places an older event at second 0 and a newer one the given minutes later, then checks both
 * flags `getItemTiming` returns for the newer one.
 */
import type {ChatEvent} from '../model/chatItem.types';
import {getItemTiming} from './itemTiming';

const coach = {__typename: 'Message', isFromCoach: true, createdByName: 'Elin'};
const colleague = {...coach, createdByName: 'Mikkel'};
const client = {__typename: 'Message', isFromCoach: false, createdByName: 'Maja'};
/**
 * Not a message, so it counts as the client's side: no header after a client message, but one
 * after a coach's.
 */
const run = {__typename: 'TrackingActivityLog'};
const at = (event: object, seconds: number) =>
  ({...event, createdAt: new Date(seconds * 1000).toISOString()}) as ChatEvent;

// 10.5 minutes expects the same as 10, since fractions are dropped. Another coach gets a header
// yet stays close, being on the same side.
it.each<[string, event: object, older: object | null, minutes: number, hasHeader: boolean, isClose: boolean]>([
  ['oldest message', coach, null, 0, true, false],
  ['after 9 minutes', coach, coach, 9, false, true],
  ['after 10 minutes', coach, coach, 10, false, false],
  ['after 10.5 minutes', coach, coach, 10.5, false, false],
  ['after 11 minutes', coach, coach, 11, true, false],
  ['reply', coach, client, 1, true, false],
  ['message from another coach', colleague, coach, 1, true, true],
  ['activity after a message from the client', run, client, 1, false, true],
  ['activity after a message from the coach', run, coach, 1, true, false],
])('groups messages: %s', (_case, event, older, minutes, hasHeader, isClose) => {
  const timing = getItemTiming(at(event, minutes * 60), older ? at(older, 0) : undefined);
  expect(timing).toEqual({hasHeader, isClose});
});
