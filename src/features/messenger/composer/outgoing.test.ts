/*
 * Checks that text and media survive the way between the draft and `sending`. Drafts come from the
 * real `openDraft`, so the restore test also covers how its media queue moves up, while the table
 * tests run the functions on plain objects.
 */
import {openDraft} from '../model/draft';
import {
  isSameMessage,
  restoreToDraft,
  toOutgoingMessage,
  toVideoMessage,
  withMedia,
  withoutDelivered,
  withSuggestion,
} from './outgoing';

const media = (uri: string) => ({uri, type: 'image', previewUrl: uri}) as const;
const suggestion = {id: 's', category: 'checkIn', rating: null, options: [{message: 'Great week!'}]} as never;

/**
 * A new key per draft, `client 0`, then `client 1`, keeps a test from reading what another one
 * left behind.
 */
let count = 0;
const createDraft = () => openDraft(`client ${count++}`);

it('restores failed messages in front of the current draft, including media', () => {
  const {read, change} = createDraft();
  change({text: 'Look!', attachment: media('squat')});
  const sending = toOutgoingMessage(read());
  change({sending, text: 'And this', attachment: media('lunge')});
  change({...restoreToDraft(read(), sending), sending: null});
  expect(read()).toMatchObject({text: 'Look!\nAnd this', attachment: media('squat'), queuedMedia: [media('lunge')]});

  // A recording has null text, so it joins the end of the queue (lunge, clip) instead of
  // displacing squat. Clearing the attachment then moves the next queued item up.
  change(restoreToDraft(read(), toVideoMessage('clip')));
  expect(read().attachment).toEqual(media('squat'));
  change({attachment: null});
  expect(read().attachment).toEqual(media('lunge'));
  change({attachment: null});
  expect(read()).toMatchObject({attachment: {uri: 'clip', type: 'video'}, queuedMedia: []});
  change(withMedia(read(), media('plank')));
  expect(read()).toMatchObject({attachment: {uri: 'clip'}, queuedMedia: [media('plank')]});
});

it('replaces an earlier suggestion, but appends to typed text', () => {
  const {read, change} = createDraft();
  // The second copy replaces the first because the text still equals an option of the stored
  // suggestion. Once `suggestion` is null, existing text counts as typed and is kept.
  const copy = (message: string) => change(withSuggestion(read(), {message, suggestion}));
  copy('Great week!');
  copy('What helped you most?');
  expect(read()).toMatchObject({text: 'What helped you most?', suggestion});
  change({text: 'Hi Maja!', suggestion: null});
  copy('Great week!');
  expect(read().text).toBe('Hi Maja!\nGreat week!');
});

it.each([
  ['Hello', ''],
  ['Hello\nHow are you?', 'How are you?'],
  ['Hello you', 'Hello you'],
])('turns the draft "%s" into "%s" if "Hello" was delivered', (text, left) => {
  // Only the memo shares its URI with the delivered file, so the attachment has to stay.
  const fields = {text, attachment: media('new'), memoUri: 'sent', suggestion: null};
  expect(withoutDelivered(fields, {text: 'Hello', fileId: 'memo', fileUri: 'sent'})).toEqual({
    ...fields,
    text: left,
    memoUri: null,
  });
});

it.each([
  [{body: 'ok ', attachments: []}, true],
  [{body: 'fine', attachments: []}, false],
  [{body: 'ok', attachments: [{id: 'photo'}]}, false],
])('recognizes %j as the sent message: %s', (message, isSame) => {
  // Whitespace around the body is ignored, but with a null `fileId` a message that has attachments
  // doesn't match.
  expect(isSameMessage(message as never, {text: 'ok', fileId: null})).toBe(isSame);
});
