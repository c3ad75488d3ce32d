/*
 * Builds the demo's groups, with their members, posts, comments and replies, from a fixed list of
 * samples that name people by index. createGroupData puts each coach in front of their clients,
 * createGroupsOf turns that list into members, and createPost resolves the indexes against them.
 * Indexes wrap around, so the same samples fit a group of any size. Ids derive from texts, so
 * rewording a sample changes its ids. generatePosts later extends a finished group in place,
 * through the same createPost.
 */
import {daysAgo, minutesAgo, time} from '../../dates';
import {seededNumber, stableId} from '../../ids';
import {document, exerciseVideo, voiceNote} from '../../media';
import type {Account} from '../../people';
import {imageFile} from '../../pictures';
import type {ClientGroupMember, Coach, File} from '../../resolverTypes.generated';
import type {Client} from '../../store';

export interface Entry {
  id: string;
  /**
   * The same object as in the group's members, not a copy, so a change to a member shows in
   * everything they wrote.
   */
  author: ClientGroupMember;
  body: string;
  createdAt: string;
  attachments: File[];
  /** Ids of the accounts that gave a high five */
  highFives: string[];
}

export interface Comment extends Entry {
  /** Newest first */
  replies: Entry[];
}

export interface Post extends Entry {
  /** Newest first */
  comments: Comment[];
  pinnedAt: string | null;
}

export interface Group {
  id: string;
  coachId: string;
  name: string;
  description: string;
  members: ClientGroupMember[];
  /** Newest first */
  posts: Post[];
  /** When each account last looked at the group */
  viewedAt: Record<string, string>;
}

interface GroupData {
  groups: Group[];
}

interface Participant {
  accountId: string;
  profileId: string | null;
  name: string;
  avatar: File;
}

interface SampleComment {
  /** The author's index in the list of members. The coach is the first. */
  by: number;
  /** "{3}" mentions the member with that index. */
  text: string;
  /** Oldest first, like the comments. By default, the post's author replies to the first comment. */
  replies?: [by: number, text: string][];
}

/**
 * The numbers in by and fives are member indexes too, and at is spread into daysAgo. media
 * receives the raw text, with mentions unresolved, as the name.
 */
interface Sample {
  by: number;
  at: [days: number, time: string];
  text: string;
  fives: number[];
  comments?: SampleComment[];
  media?: (name: string, createdAt: string) => File;
}

/** Index of a member who has left the group, but whose posts remain. */
const FORMER_MEMBER = 11;

/**
 * Runs from newest to oldest, and the feed keeps this order. The last sample gets pinned, so put a
 * new one where its date fits and not at the end. Texts must differ, because a post's id is made
 * from its text.
 */
const SAMPLES: Sample[] = [
  {
    by: 1,
    at: [0, '07:20'],
    text: 'Sunrise run done before the rain. Who else is out this week?',
    fives: [0, 2, 3],
    comments: [
      {by: 2, text: 'Tomorrow, 6:30, the lake?'},
      {by: 0, text: 'Love it! 🌅'},
    ],
    media: name => imageFile('landscape', name),
  },
  {
    by: 3,
    at: [1, '20:05'],
    text: 'Week three of the plan and the bar finally moves. {0} was right about the feet.',
    fives: [0, 1, 4, 5, 6, 7, 8],
    comments: [
      {by: 5, text: 'Which shoes do you lift in?'},
      {by: 3, text: 'None. Socks!'},
      {
        by: 0,
        text: 'Flat and hard is all it takes. Who has a question about their stance?',
        replies: [
          [5, 'None, I just copy {3}.'],
          [4, 'Mine turns out a lot, is that bad?'],
          [0, 'Not if the knees follow the toes.'],
          [6, 'How wide for short legs?'],
          [0, 'Start at the hips, film it, send it to me.'],
          [4, 'Will do tomorrow.'],
        ],
      },
      {by: 7, text: 'Saving this one.'},
      {by: 8, text: '{3} show us a video!'},
      {by: 3, text: 'When nobody else is in the gym 😅'},
      {by: 2, text: 'So never.'},
      {by: 1, text: 'We believe you anyway.'},
    ],
  },
  {
    by: 0,
    at: [2, '09:00'],
    text: 'Challenge of the week: a ten-minute walk after every lunch. Write “done” below when you have your five.',
    fives: [1, 2, 3, 4, 5],
    comments: [
      {by: 3, text: 'Done, even on Monday!'},
      {by: 4, text: 'Two to go.'},
    ],
  },
  {
    by: 5,
    at: [3, '17:30'],
    text: 'New bike, old legs. 42 km and one very long coffee.',
    fives: [1, 2, 9],
    comments: [{by: 1, text: 'The coffee counts double.'}],
    media: name => imageFile('landscape', name, 'portrait'),
  },
  {
    by: 4,
    at: [4, '18:45'],
    text: 'First pull-up ever. FIRST. EVER.',
    fives: [0, 1, 2, 3, 5],
    comments: [{by: 0, text: 'I told you it would be before spring!'}],
  },
  {
    by: 0,
    at: [5, '08:15'],
    text: 'Many of you asked how low to go. Here is a set from this morning: chest to the floor, back straight, no hurry.',
    fives: [1, 3, 5, 6],
    comments: [{by: 6, text: 'That looks so easy 🙈'}],
    media: exerciseVideo,
  },
  {
    by: 6,
    at: [6, '21:10'],
    text: 'Does anybody else sleep better since the evening walks? {1} {2}',
    fives: [2],
    comments: [
      {by: 2, text: 'Like a stone.'},
      {by: 1, text: 'Yes, and I stopped looking at the phone at ten.'},
    ],
  },
  {
    by: 0,
    at: [7, '09:30'],
    text: 'The shopping list for the cook-along on Sunday.',
    fives: [2, 4, 7, 8],
    comments: [{by: 4, text: 'Can I leave the coriander out?'}],
    // document is the helper imported from media, not the DOM global. Setting createdAt after the
    // spread gives the file the post's date.
    media: (_name, createdAt) => ({...document('Cook-along shopping list.pdf'), createdAt}),
  },
  {
    by: 2,
    at: [8, '12:10'],
    text: 'Anybody got a good lunch for the office that is not another salad?',
    fives: [1],
    comments: [{by: 5, text: 'Red lentil soup from the meal plan. It freezes well.'}],
  },
  {
    by: FORMER_MEMBER,
    at: [10, '19:00'],
    text: 'Last week for me. Thank you all, you made me get up more than once.',
    fives: [0, 1, 2, 3, 4, 5, 6],
    comments: [{by: 0, text: 'The door stays open.'}],
  },
  {
    by: 0,
    at: [12, '07:00'],
    text: 'Four words for your Monday.',
    fives: [3, 6],
    media: (_name, createdAt) => voiceNote(createdAt),
  },
  {
    by: 7,
    at: [13, '13:40'],
    text: 'Made the green bowl. It doesn’t look like the picture, but it’s gone.',
    fives: [0, 1, 8],
    media: name => imageFile('meal', name, 'wide'),
  },
  {
    by: 8,
    at: [15, '18:20'],
    text: '10,000 steps every day for two weeks. My dog has asked for a day off.',
    fives: [0, 1, 2, 3, 4, 5, 6, 7],
    comments: [
      {by: 3, text: 'Your dog speaks for many of us.'},
      {by: 0, text: 'One day off granted. To the dog.'},
    ],
  },
  {by: 3, at: [17, '06:50'], text: 'Gym at six, empty. This is the way.', fives: [1]},
  {
    by: 1,
    at: [18, '20:30'],
    text: 'Good read about stretching before or after a run: https://example.test/stretching. Short version: after, and gently.',
    fives: [0, 5],
  },
  {
    by: 9,
    at: [20, '16:00'],
    text: 'The hill behind our house, with 8 kg on my back.',
    fives: [2, 3],
    comments: [
      {by: 7, text: 'What do you carry?'},
      {by: 9, text: 'My daughter 😄'},
    ],
    media: name => imageFile('landscape', name, 'wide'),
  },
  {
    by: 4,
    at: [22, '12:00'],
    text: 'Is it normal to be this hungry in week two?',
    fives: [],
    comments: [{by: 0, text: 'Very. More vegetables at dinner, and write to me if it stays.'}],
  },
  {by: 5, at: [25, '19:45'], text: 'Nothing done today, and no bad conscience. Progress!', fives: [0, 2, 4, 6]},
  {
    by: 0,
    at: [28, '09:00'],
    text: 'Who wants to train together on Saturday? Ten at the old gate, for an hour, all levels.',
    fives: [1, 2, 3],
    comments: [
      {by: 1, text: 'In!'},
      {by: 2, text: 'In, if it is dry.'},
    ],
  },
  {
    by: 0,
    at: [30, '10:00'],
    text: 'Welcome to the group! Be kind, share the good and the hard days, and keep numbers on the scale to yourself.',
    fives: [1, 2, 3, 4],
  },
];

type Members = [ClientGroupMember, ...ClientGroupMember[]];

/**
 * Wraps places beyond the list: with 5 members, place 7 gives 7 % 5 = 2. In a small group one
 * person therefore speaks for several indexes, and FORMER_MEMBER reaches the inactive member only
 * if there are at least 12. Places must not be negative.
 */
const memberAt = (members: Members, place: number) => members[place % members.length] ?? members[0];

const withMentions = (text: string, members: Members) =>
  text.replace(/\{(\d+)\}/g, (_, place) => {
    // The captured digits are a string, hence Number. As the replacement comes from a function, a
    // $ in a name is inserted literally.
    const {name, accountId} = memberAt(members, Number(place));
    return `@[${name}](${accountId ?? ''})`;
  });

/**
 * Ignores sample.at: the caller works out createdAt, and the times in the thread are counted from
 * it. key keeps the ids of the same sample apart between groups.
 */
function createPost(sample: Sample, members: Members, key: string, createdAt: string): Post {
  // The id made here depends only on key and text. Comments and replies can repeat a text, such as
  // 🙌, so they override it after the spread with one that includes their place. The set is needed
  // because wrapped places can hit one account twice: with 3 members, [0, 1, 2, 3] gives three
  // accounts. Members without an account drop out through the empty list.
  const entry = (by: number, at: string, text: string, fives: number[] = []): Entry => ({
    id: stableId(`post ${key} ${text}`),
    author: memberAt(members, by),
    body: withMentions(text, members),
    createdAt: at,
    attachments: [],
    highFives: [...new Set(fives.flatMap(place => memberAt(members, place).accountId ?? []))],
  });
  const answer = (minutes: number) => new Date(time(createdAt) + minutes * 60_000).toISOString();
  const {by, text, fives, comments = [], media} = sample;
  return {
    ...entry(by, createdAt, text, fives),
    attachments: media ? [media(text, createdAt)] : [],
    pinnedAt: null,
    comments: comments
      .map(({by: who, text: comment, replies}, place): Comment => {
        // An explicit list, even an empty one, replaces the default reply. Comments come 8, 13, 18
        // minutes after the post and so on, and replies start at 30, so only the first five
        // comments can have replies without these predating them: the fifth is at 28, the sixth at
        // 33. Both lists are reversed after mapping, because times and ids need the oldest-first
        // place.
        const answers = replies ?? (place === 0 ? [[by, '🙌'] as const] : []);
        return {
          ...entry(who, answer(8 + place * 5), comment, [0]),
          id: stableId(`comment ${key} ${text} ${place}`),
          replies: answers
            .map(([replier, reply], index) => ({
              ...entry(replier, answer(30 + index), reply),
              id: stableId(`reply ${key} ${text} ${place} ${index}`),
            }))
            .reverse(),
        };
      })
      .reverse(),
  };
}

/**
 * The coach must come first, since place 0 becomes the admin. A coach without clients still gets
 * both groups, as the only member.
 */
function createGroupsOf(coachId: string, people: [Participant, ...Participant[]]): Group[] {
  const create = (name: string, description: string, hasPosts: boolean): Group => {
    const members = people.map(({accountId, profileId, name: memberName, avatar}, place): ClientGroupMember => ({
      id: stableId(`member ${name} ${accountId}`),
      accountId,
      profileId,
      name: memberName,
      avatar,
      role: place === 0 ? 'admin' : 'member',
      status: place === FORMER_MEMBER ? 'inactive' : place === 1 && !hasPosts ? 'invited' : 'active',
    })) as Members;
    // The first post is 50 minutes old whatever its at says, because 07:20 today might still lie
    // ahead. Its comments follow after 8 and 13 minutes and the reply after 30, so the whole
    // thread is in the past.
    const posts = SAMPLES.map((sample, place) =>
      createPost(sample, members, `${coachId} ${name}`, place === 0 ? minutesAgo(50) : daysAgo(...sample.at)),
    );
    // Posts are built even for a group that won't keep them, so there is a last one to pin in both
    // cases.
    const oldest = posts.at(-1)!;
    oldest.pinnedAt = oldest.createdAt;
    return {
      id: stableId(`group ${coachId} ${name}`),
      coachId,
      name,
      description,
      members,
      posts: hasPosts ? posts : [],
      viewedAt: {},
    };
  };
  return [
    create('Strong together', 'For everybody in the strength programme: questions, wins and the odd bad day.', true),
    create('Run club', 'Easy runs on Saturdays at nine. All paces.', false),
  ];
}

/** Two groups per coach, with all clients. */
export const createGroupData = (coaches: Coach[], owner: Account, clients: Client[]): GroupData => ({
  groups: coaches.flatMap(({id: coachId, avatar, settings}) => {
    // High fives and mentions refer to account ids, so clients without an account are left out.
    // The filter keeps their order: the first one kept becomes index 1.
    const people = clients
      .filter(client => client.coachId === coachId && client.accountId && !client.isWithoutGroups)
      .map(({accountId, id, profile}) => ({
        accountId: accountId!,
        profileId: id,
        name: profile.fullName!,
        avatar: profile.avatar!,
      }));
    const coach = {accountId: owner.id, profileId: null, name: settings?.displayName ?? '', avatar: avatar!};
    return createGroupsOf(coachId, [coach, ...people]);
  }),
});

/**
 * Line breaks become spaces first, so none ends up inside a sentence. The lookbehind then splits
 * after the punctuation without removing it, which gives ten sentences.
 */
const WORDS =
  `Done for today. New best on the last set. The stairs feel shorter. Who is in on Saturday? Rain again, went
anyway. Soup instead of takeaway. Rest day, and I earned it. Slept eight hours! Legs like jelly. One more week to go.`
    .replace(/\s+/g, ' ')
    .split(/(?<=[.?!]) /);

/** Random older posts, to test long feeds. */
export function generatePosts({members, posts, id}: Group, count: number) {
  // New posts continue backwards from the last one, which keeps the list newest first. If this is
  // falsy, they count back from the current time instead.
  const oldest = time(posts.at(-1)?.createdAt);
  const media: Sample['media'][] = [
    name => imageFile('landscape', name, 'portrait'),
    undefined,
    name => imageFile('workout', name, 'wide'),
    exerciseVideo,
    undefined,
    name => imageFile('meal', name),
  ];
  const generated = Array.from({length: count}, (_, index) => {
    const key = `${id} invented ${index}`;
    // Gives a whole number from 0 to below - 1. Without the 0.001, a draw at the upper bound would
    // floor to one past the end; for 6 the bound is 5.999, which floors to 5.
    const pick = (what: string, below: number) => Math.floor(seededNumber(`${key} ${what}`, 0, below - 0.001));
    const words = Array.from({length: 1 + pick('length', 6)}, (_word, place) => WORDS[pick(`${place}`, WORDS.length)]);
    // at is only a filler here. The posts lie 3 hours apart, so the third is 9 hours before the
    // starting point, which leaves room for the replies after 30 minutes.
    return createPost(
      {
        by: pick('author', members.length),
        at: [0, ''],
        text: `${words.join(' ')} #${index + 1}`,
        fives: Array.from({length: pick('fives', 12)}, (_five, place) => place),
        comments: Array.from({length: pick('comments', 4)}, (_comment, place) => ({
          by: pick(`comment ${place}`, members.length),
          text: WORDS[pick(`words ${place}`, WORDS.length)]!,
        })),
        media: media[index % media.length],
      },
      members as Members,
      key,
      new Date((oldest || Date.now()) - (index + 1) * 3 * 3_600_000).toISOString(),
    );
  });
  // Appends to the group's own array, so the caller's group changes.
  posts.push(...generated);
}
