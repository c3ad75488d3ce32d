/*
 * Checks the coaching state and the message line against tables of cases, without rendering
 * anything. Periods are given in days relative to today, so the cases don't expire.
 */
import {addDays} from 'date-fns';

import type {MessageType} from '@/api/schemaTypes.generated';

import type {ListedClient} from './ClientListItem';
import {getClientState} from './getClientState';
import {getMessageLine} from './getMessageLine';

/**
 * Negative numbers lie in the past: -1 is this time yesterday.
 */
const day = (days: number) => addDays(new Date(), days).toISOString();

it.each([
  [undefined, undefined, 'Inactive'],
  [undefined, 3, 'Inactive'],
  [1, undefined, 'WillStart'],
  [1, 3, 'WillStart'],
  [-1, undefined, 'Active'],
  [-3, 1, 'Active'],
  [-3, -1, 'Inactive'],
])('returns the state of a client whose coaching lasts from day %s to day %s: %s', (start, end, state) => {
  // An undefined offset stays undefined and stands for a missing date. An offset of 0 would also
  // skip the conversion, so use nonzero days. The cast is needed because only the period of the
  // profile is filled in.
  const clientPeriod = {startAt: start && day(start), endAt: end && day(end)};
  expect(getClientState({profile: {clientPeriod} as unknown as ListedClient['profile']}, new Date())).toBe(state);
});

// Columns are type, body, whether the coach sent it, and the expected line. The two "lessonLink"
// rows show that the body is ignored.
it.each<[MessageType, string | null, boolean, string]>([
  ['lessonLink', 'x', true, 'shared_lesson_link'],
  ['lessonLink', null, false, 'lesson_link_client_comment Maja'],
  ['measurementReminder', 'Weigh in<br/>today <b>Maja</b>', true, 'Weigh in today Maja'],
  ['default' as MessageType, ' Hello ', false, 'Hello'],
  ['default' as MessageType, '  ', false, ''],
  ['default' as MessageType, '', true, 'media_message_placeholder_sent'],
  ['default' as MessageType, null, false, 'media_message_placeholder_received Maja'],
])('summarises a message of type %s with the text %j (from the coach: %s) as %j', (type, body, isFromCoach, line) => {
  // Returns the key followed by its values, so "lesson_link_client_comment Maja" proves both which
  // text was chosen and that the name was passed.
  const t = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ');
  expect(getMessageLine({type, body, isFromCoach}, 'Maja', t)).toBe(line);
});
