/*
 * Runs hand-built story records through grouping, highlight names, client readiness and viewer
 * position, and compares the results with short literals. The records come from one factory whose
 * defaults describe an active picture without a highlight, so a case spells out just the fields it
 * depends on. The position tests feed the output of `toStoryGroups` into `getStartPosition` and
 * `moveByStory`, so they also rely on the group order checked earlier.
 */
import {addDays} from 'date-fns';

import {FileKind} from '@/api/schemaTypes.generated';

import {getHighlightNames, isReadyForClients, type StoryRecord, toStoryGroups} from './storyGroups';
import {getStartPosition, moveByStory} from './viewer/storyPosition';

/**
 * Shared by the record dates and the `now` argument of `toStoryGroups`, so a story that expires at
 * `inDays(-1)` is expired however long the tests take.
 */
const now = new Date();
const inDays = (days: number) => addDays(now, days).toISOString();

const picture: StoryRecord['file'] = {
  kind: FileKind.Image,
  path: '/whole',
  thumbnailPath: '/small',
  convertedVersion: null,
};
/**
 * Keeps `thumbnailPath: '/small'` from the picture, yet the expected thumbnail of the unconverted
 * video is empty, because a video takes its thumbnail from the converted version alone.
 */
const video: StoryRecord['file'] = {...picture, kind: FileKind.Video, publicPath: '/raw'};
/**
 * Still carries `/raw` as its own URL, so expecting `/converted` proves that the converted file
 * wins.
 */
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

/**
 * Flattens each group to one string, such as `Today: b,c,d`, so one comparison covers the group
 * order, the story order and the names.
 */
const names = (records: StoryRecord[]) =>
  toStoryGroups(records, now).map(({name, stories}) => `${name}: ${stories.map(({id}) => id).join()}`);

it.each<[string, StoryRecord[], string[]]>([
  ['none', [], []],
  [
    'without a highlight, with an empty one, and called "Today"',
    [story('a', {category: 'Abs'}), story('b'), story('c', {category: ''}), story('d', {category: 'Today'})],
    ['Today: b,c,d', 'Abs: a'],
  ],
  ['expired and active', [story('a', {expiresAt: inDays(-1)}), story('b', {expiresAt: inDays(1)})], ['Today: b']],
  [
    'highlights sorted by their last story',
    [
      story('new', {category: 'Abs', createdAt: inDays(-1)}),
      story('old', {category: 'Abs', createdAt: inDays(-9)}),
      story('middle', {category: 'Food', createdAt: inDays(-5)}),
    ],
    ['Food: middle', 'Abs: new,old'],
  ],
  [
    'highlights with equal dates in the server’s order',
    [story('a', {category: 'B', createdAt: null}), story('b', {category: 'A', createdAt: null})],
    ['B: a', 'A: b'],
  ],
])('groups stories: %s', (_case, records, expected) => {
  // The order of the groups counts here. In the sorted case the last record of Abs is nine days
  // old and that of Food five, so Food leads although Abs also holds the newest story.
  expect(names(records)).toEqual(expected);
});

it.each<[string, StoryRecord['file'], object]>([
  ['an image', picture, {kind: 'image', uri: '/whole', thumbnailUri: '/small'}],
  ['a converted video', converted, {kind: 'video', uri: '/converted', thumbnailUri: '/poster'}],
  ['an unconverted video', video, {kind: 'video', uri: '/raw', thumbnailUri: ''}],
  ['a story without a file', null, {kind: 'image', uri: '', thumbnailUri: ''}],
])('reads %s', (_case, file, expected) => {
  // Compares just the listed fields, so the id, date, content and views of the story don't matter
  // here.
  expect(toStoryGroups([story('a', {file})], now)[0]?.stories[0]).toMatchObject(expected);
});

it('hides videos from clients until they are converted', () => {
  const files = {picture, converted, video, none: null};
  // The record without a file is neither an image nor converted, so it is held back like the raw
  // video.
  const ready = Object.entries(files).filter(([name, file]) => isReadyForClients(story(name, {file})));
  expect(ready.map(([name]) => name)).toEqual(['picture', 'converted']);
});

it('ignores an invalid text position, and drops invalid content', () => {
  const contents = [{text: 'Hi', textTransform: {position: 'left'}}, {text: 7}, 'Hi'];
  const [group] = toStoryGroups(
    contents.map((content, index) => story(String(index), {content})),
    now,
  );
  // An invalid `textTransform` costs the story its position but not its text, while a text that
  // isn't a string, or content that isn't an object, makes the whole content null.
  expect(group?.stories.map(({content}) => content)).toEqual([{text: 'Hi', textTransform: null}, null, null]);
});

it('offers each permanent highlight once, including expired ones', () => {
  // The category doubles as the id, so the two Abs records are identical and must collapse into
  // one name.
  const permanent = (category: string, more = {}) => story(category, {category, isPermanent: true, ...more});
  const records = [
    permanent('Abs'),
    permanent('Abs'),
    permanent('Food', {expiresAt: inDays(-1)}),
    permanent(''),
    story('x', {category: 'Sleep'}),
  ];
  // The empty category is falsy and Sleep isn't permanent, so both are left out. Names keep the
  // order of their first record.
  expect(getHighlightNames(records)).toEqual(['Abs', 'Food']);
});

describe('position in the stories', () => {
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

  // Entering a group lands on its first unseen story. With b1 seen, going on from a2 leads to b2,
  // and going back from b1 leads to a1 rather than a2, as nothing in Today has been seen. A fully
  // seen group starts over at its first story, and a step back from the very first story stays
  // there.
  it.each([
    ['forward through all groups until the end', 'Today', [], [1, 1, 1, 1, 1], ['a1', 'a2', 'b1', 'b2', 'b3', 'end']],
    ['back from the first unseen story', 'B', ['b1'], [-1, -1, -1], ['b2', 'b1', 'a1', 'a1']],
    ['from the start of a group that has been seen', 'Today', ['a1', 'a2', 'b1'], [1, 1], ['a1', 'a2', 'b2']],
    ['to the first group if the name is unknown', 'Gone', [], [], ['a1']],
  ] as const)('moves %s', (_case, name, seen, steps, expected) => {
    let position = getStartPosition(groups, name, seen);
    // A function rather than a value, because `position` is reassigned between the steps.
    const shown = () => groups[position.group]!.stories[position.stories[position.group]!]!.id;
    const path = [
      shown(),
      ...steps.map(step => {
        // Null means that no story follows. The position is then kept and the path records `end`.
        const next = moveByStory(groups, position, step);
        if (next) position = next;
        return next ? shown() : 'end';
      }),
    ];
    expect(path).toEqual(expected);
  });
});
