import {openDraft} from '../model/draft';
import {
  asVideo,
  isSameMessage,
  restoreToDraft,
  takeFields,
  withMedia,
  withoutDelivered,
  withSuggestion,
} from './outgoing';

const media = (uri: string) => ({uri, type: 'image', previewUrl: uri}) as const;
const suggestion = {id: 's', category: 'checkIn', rating: null, options: [{message: 'Great week!'}]} as never;

let count = 0;
const createDraft = () => openDraft(`client ${count++}`);

it('gives back what failed, in front of what has come since, and loses nothing', () => {
  const {read, change} = createDraft();
  change({text: 'Look!', attachment: media('squat')});
  const sending = takeFields(read());
  change({sending, text: 'And this', attachment: media('lunge')});
  change({...restoreToDraft(read(), sending), sending: null});
  expect(read()).toMatchObject({text: 'Look!\nAnd this', attachment: media('squat'), queuedMedia: [media('lunge')]});

  change(restoreToDraft(read(), asVideo('clip')));
  expect(read().attachment).toEqual(media('squat'));
  change({attachment: null});
  expect(read().attachment).toEqual(media('lunge'));
  change({attachment: null});
  expect(read()).toMatchObject({attachment: {uri: 'clip', type: 'video'}, queuedMedia: []});
  change(withMedia(read(), media('plank')));
  expect(read()).toMatchObject({attachment: {uri: 'clip'}, queuedMedia: [media('plank')]});
});

it('copies a suggestion in place of an earlier one, and below what the coach has typed', () => {
  const {read, change} = createDraft();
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
])('leaves of "%s" only "%s" when "Hello" has arrived after all', (text, left) => {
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
])('knows %j again: %s', (message, isSame) => {
  expect(isSameMessage(message as never, {text: 'ok', fileId: null})).toBe(isSame);
});
