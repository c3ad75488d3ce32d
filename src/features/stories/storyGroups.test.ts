import {addDays} from 'date-fns';

import {FileKind} from '@/api/schemaTypes.generated';

import {getHighlightNames, isReadyForClients, type StoryRecord, toStoryGroups} from './storyGroups';
import {getStart, moveByStory} from './viewer/storyPlace';

const now = new Date();
const inDays = (days: number) => addDays(now, days).toISOString();

const picture: StoryRecord['file'] = {
  kind: FileKind.Image,
  path: '/whole',
  thumbnailPath: '/small',
  convertedVersion: null,
};
const video: StoryRecord['file'] = {...picture, kind: FileKind.Video, publicPath: '/raw'};
const converted = {...video, convertedVersion: {publicPath: '/converted', posterThumbnailPath: '/poster'}};

const story = (id: string, more: Partial<StoryRecord> = {}): StoryRecord => ({
  id,
  file: picture,
  category: null,
  content: null,
  createdAt: inDays(-1),
  expiresAt: null,
  ...more,
});

const names = (records: StoryRecord[]) =>
  toStoryGroups(records, now).map(({name, stories}) => `${name}: ${stories.map(({id}) => id).join()}`);

it.each<[string, StoryRecord[], string[]]>([
  ['none', [], []],
  [
    'without a highlight, with an empty one, and called "Today"',
    [story('a', {category: 'Abs'}), story('b'), story('c', {category: ''}), story('d', {category: 'Today'})],
    ['Today: b,c,d', 'Abs: a'],
  ],
  ['over, and not yet', [story('a', {expiresAt: inDays(-1)}), story('b', {expiresAt: inDays(1)})], ['Today: b']],
  [
    'highlights by their last story, however new the others are',
    [
      story('new', {category: 'Abs', createdAt: inDays(-1)}),
      story('old', {category: 'Abs', createdAt: inDays(-9)}),
      story('middle', {category: 'Food', createdAt: inDays(-5)}),
    ],
    ['Food: middle', 'Abs: new,old'],
  ],
  [
    'highlights of the same moment stay as they come',
    [story('a', {category: 'B', createdAt: null}), story('b', {category: 'A', createdAt: null})],
    ['B: a', 'A: b'],
  ],
])('groups stories: %s', (_case, records, expected) => {
  expect(names(records)).toEqual(expected);
});

it.each<[string, StoryRecord['file'], object]>([
  ['a picture', picture, {kind: 'image', uri: '/whole', thumbnailUri: '/small'}],
  ['a converted video', converted, {kind: 'video', uri: '/converted', thumbnailUri: '/poster'}],
  ['a video that isn’t converted yet', video, {kind: 'video', uri: '/raw', thumbnailUri: ''}],
  ['no file', null, {kind: 'image', uri: '', thumbnailUri: ''}],
])('shows %s', (_case, file, expected) => {
  expect(toStoryGroups([story('a', {file})], now)[0]?.stories[0]).toMatchObject(expected);
});

it('keeps from clients what their phones may not play', () => {
  const files = {picture, converted, video, none: null};
  const ready = Object.entries(files).filter(([name, file]) => isReadyForClients(story(name, {file})));
  expect(ready.map(([name]) => name)).toEqual(['picture', 'converted']);
});

it('takes a text whose place can’t be read, and drops what is no text', () => {
  const contents = [{text: 'Hi', textTransform: {position: 'left'}}, {text: 7}, 'Hi'];
  const [group] = toStoryGroups(
    contents.map((content, index) => story(String(index), {content})),
    now,
  );
  expect(group?.stories.map(({content}) => content)).toEqual([{text: 'Hi', textTransform: null}, null, null]);
});

it('offers each highlight of permanent stories once, also of those that are over', () => {
  const permanent = (category: string, more = {}) => story(category, {category, isPermanent: true, ...more});
  const records = [
    permanent('Abs'),
    permanent('Abs'),
    permanent('Food', {expiresAt: inDays(-1)}),
    permanent(''),
    story('x', {category: 'Sleep'}),
  ];
  expect(getHighlightNames(records)).toEqual(['Abs', 'Food']);
});

describe('the way through the stories', () => {
  const groups = toStoryGroups(
    [
      story('a1'),
      story('a2'),
      story('b1', {category: 'B'}),
      story('b2', {category: 'B'}),
      story('b3', {category: 'B'}),
    ],
    now,
  );

  it.each([
    ['on through all, then out', 'Today', [], [1, 1, 1, 1, 1], ['a1', 'a2', 'b1', 'b2', 'b3', 'end']],
    ['from the first that wasn’t seen', 'B', ['b1'], [-1, -1, -1], ['b2', 'b1', 'a1', 'a1']],
    ['anew where all was seen', 'Today', ['a1', 'a2', 'b1'], [1, 1], ['a1', 'a2', 'b2']],
    ['from the first group when it is asked for an unknown one', 'Gone', [], [], ['a1']],
  ] as const)('leads %s', (_case, name, seen, steps, expected) => {
    let place = getStart(groups, name, seen);
    const shown = () => groups[place.group]!.stories[place.stories[place.group]!]!.id;
    const way = [
      shown(),
      ...steps.map(step => {
        const next = moveByStory(groups, place, step);
        if (next) place = next;
        return next ? shown() : 'end';
      }),
    ];
    expect(way).toEqual(expected);
  });
});
