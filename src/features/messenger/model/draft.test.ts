/*
 * Checks that drafts are kept apart by record owner and conversation, and that a message caught in
 * sending is put back into the text. Emitting 'wipe' empties the in-memory map of drafts, so the
 * next openDraft has to rebuild its state from the stored record, as it would after a restart.
 */
import {loginCleanup} from '@/core/login/loginCleanup';
import {setRecordOwner} from '@/core/storage/userRecord';

import {openDraft} from './draft';

const coach = {accountId: 'coach', profileId: ''};
const photo = {uri: 'file:///squat.jpg', type: 'image', previewUrl: 'file:///squat.jpg'} as const;

beforeEach(() => setRecordOwner(coach));

it('keeps drafts separate per user and conversation', () => {
  openDraft('maja').change({text: 'Hello Maja', attachment: photo});
  expect(openDraft('ida').read()).toMatchObject({text: '', attachment: null});

  loginCleanup.emit('wipe');
  setRecordOwner({accountId: 'maja', profileId: 'maja'});
  expect(openDraft('maja').read()).toMatchObject({text: '', attachment: null});
  setRecordOwner(coach);
  expect(openDraft('maja').read()).toMatchObject({text: 'Hello Maja', attachment: photo});
});

it('restores an undelivered message if the app restarts while sending', () => {
  const {change} = openDraft('maja');
  const sending = {text: 'First', attachment: null, memoUri: null, suggestion: null};
  change({text: 'Second', sending});
  loginCleanup.emit('wipe');
  // The stored text puts the message being sent before the one typed later, one per line.
  expect(openDraft('maja').read().text).toBe('First\nSecond');

  openDraft('maja').change({text: 'Second', sending});
  // Setting sending to null stores the draft again without 'First', so nothing is restored twice.
  openDraft('maja').change({sending: null});
  loginCleanup.emit('wipe');
  expect(openDraft('maja').read().text).toBe('Second');
});
