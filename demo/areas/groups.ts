/*
 * Seeds in-memory community groups for each coach and answers the GraphQL queries and mutations on
 * them. The resolvers start from the groups of the context's coach in the store and get the stored
 * objects themselves, so a mutation changes the found object in place. The as... functions then
 * build responses from the caller's point of view, with fields such as isMe and reacted. Posts and
 * comments are kept newest first, replies oldest first, and code that adds entries must respect
 * that.
 */
import {account, asCoach, find, ofClient, ownClient, refuse, remove} from '../access';
import type {Area} from '../area';
import type {DemoContext} from '../context';
import {idOf, newId} from '../ids';
import {daysAgo, minutesAgo, newestFirst, now, time} from '../moments';
import type {Account} from '../people';
import {picture} from '../pictures';
import type {
  ClientGroup,
  ClientGroupInvitation,
  ClientGroupMember,
  ClientGroupPost,
  ClientGroupPostComment,
  ClientGroupPostCommentReply,
  Coach,
  File,
  Resolvers,
} from '../resolverTypes.generated';
import type {Client} from '../store';

interface Entry {
  id: string;
  /**
   * The same object as in the group's members, so a later change of status there shows in old
   * entries too.
   */
  author: ClientGroupMember;
  body: string;
  createdAt: string;
  attachments: File[];
  /** Accounts that gave a high five */
  highFives: string[];
}

/**
 * Replies are plain entries and can't have replies of their own.
 */
interface Comment extends Entry {
  replies: Entry[];
}

interface Post extends Entry {
  /** Newest first */
  comments: Comment[];
  /**
   * Null when not pinned. At most one post per group has a time here, because pinning clears the
   * others first.
   */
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

export interface GroupData {
  groups: Group[];
}

/**
 * A person before the seed adds a member id, role and status. The coach has no client profile,
 * hence the null.
 */
interface Participant {
  accountId: string;
  profileId: string | null;
  name: string;
  avatar: File;
}

/**
 * People are positions in the member list, where 0 is the coach. Positions wrap around in smaller
 * groups, so rows may use numbers up to 5 for any size. The last row becomes the pinned post, and
 * the first row's day and time are not used.
 */
const POSTS: [
  author: number,
  at: [days: number, time: string],
  text: string,
  fives: number[],
  comments: [author: number, text: string][],
  hasPicture?: boolean,
][] = [
  [
    1,
    [0, '07:20'],
    'Sunrise run done before the rain. Who else is out this week?',
    [0, 2, 3],
    [
      [2, 'Tomorrow, 6:30, the lake?'],
      [0, 'Love it! 🌅'],
    ],
    true,
  ],
  [
    0,
    [2, '09:00'],
    'Challenge of the week: a ten-minute walk after every lunch. Write “done” below when you have your five.',
    [1, 2, 3, 4, 5],
    [
      [3, 'Done, even on Monday!'],
      [4, 'Two to go.'],
    ],
  ],
  [
    4,
    [4, '18:45'],
    'First pull-up ever. FIRST. EVER.',
    [0, 1, 2, 3, 5],
    [[0, 'I told you it would be before spring!']],
  ],
  [
    2,
    [8, '12:10'],
    'Anybody got a good lunch for the office that is not another salad?',
    [1],
    [[5, 'Red lentil soup from the meal plan. It freezes well.']],
  ],
  [
    0,
    [30, '10:00'],
    'Welcome to the group! Be kind, share the good and the hard days, and keep numbers on the scale to yourself.',
    [1, 2, 3, 4],
    [],
  ],
];

/**
 * The coach must come first in people, because position 0 becomes the admin and the author of the
 * coach's posts. Those in invited count as invited just in the group whose name starts with Run.
 */
function createGroupsOf(coachId: string, people: Participant[], invited: Participant[]): Group[] {
  const create = (name: string, description: string, members: Participant[], hasPosts: boolean): Group => {
    const list = members.map(({accountId, profileId, name: memberName, avatar}, index): ClientGroupMember => ({
      id: idOf(`member ${name} ${accountId}`),
      accountId,
      profileId,
      name: memberName,
      avatar,
      role: index === 0 ? 'admin' : 'member',
      status: invited.some(person => person.accountId === accountId) && name.startsWith('Run') ? 'invited' : 'active',
    }));
    // The author position wraps: with a coach and two clients the list has 3 members, so author 4
    // is 4 % 3 = 1, the first client.
    const entry = (author: number, createdAt: string, body: string, fives: number[] = []): Entry => ({
      id: idOf(`post ${coachId} ${name} ${body}`),
      author: list[author % list.length]!,
      body,
      createdAt,
      attachments: [],
      highFives: fives.flatMap(index => list[index % list.length]?.accountId ?? []),
    });
    const posts = POSTS.map(([author, [days, at], text, fives, comments, hasPicture], index): Post => {
      // Gives the group a fresh post at any hour, where 07:20 today could still lie ahead.
      const createdAt = index === 0 ? minutesAgo(50) : daysAgo(days, at);
      // Dates answers from their post. The first comment comes 8 minutes after it, the second 8 +
      // 14 = 22 and the reply 30, so for the newest post they are 42, 28 and 20 minutes old.
      const answer = (minutes: number) => new Date(time(createdAt) + minutes * 60_000).toISOString();
      // Positions are counted before the reversal, so the reply by the post's author goes to the
      // earliest comment, while the comments end up newest first.
      return {
        ...entry(author, createdAt, text, fives),
        attachments: hasPicture ? [picture('landscape', text)] : [],
        pinnedAt: index === POSTS.length - 1 ? createdAt : null,
        comments: comments
          .map(([who, comment], position): Comment => ({
            ...entry(who, answer(8 + position * 14), comment, [0]),
            replies: position === 0 ? [entry(author, answer(30), '🙌')] : [],
          }))
          .reverse(),
      };
    });
    return {
      id: idOf(`group ${coachId} ${name}`),
      coachId,
      name,
      description,
      members: list,
      posts: hasPosts ? posts : [],
      viewedAt: {},
    };
  };
  return [
    create(
      'Strong together',
      'For everybody in the strength programme: questions, wins and the odd bad day.',
      people,
      true,
    ),
    create('Run club', 'Easy runs on Saturdays at nine. All paces.', people, false),
  ];
}

/** Two groups for each coach, of the coach and all clients. */
export const createGroupData = (coaches: Coach[], owner: Account, clients: Client[]): GroupData => ({
  groups: coaches.flatMap(({id: coachId, avatar, settings}) => {
    // A client without an account can't be matched to a signed-in person and is left out. A coach
    // with no clients still gets both groups, as their sole member.
    const people = clients
      .filter(client => client.coachId === coachId && client.accountId && !client.isWithoutGroups)
      .map(({accountId, id, profile}) => ({
        accountId: accountId!,
        profileId: id,
        name: profile.fullName!,
        avatar: profile.avatar!,
      }));
    // The owner's account stands behind each coach here.
    const coach = {accountId: owner.id, profileId: null, name: settings?.displayName ?? '', avatar: avatar!};
    return createGroupsOf(coachId, [coach, ...people], people.slice(0, 1));
  }),
});

/**
 * Limits the lookups below to one coach, so an id from another coach's group is not found.
 * Membership is a separate check.
 */
const visibleGroups = ({store, coachId}: DemoContext) => store.groups.filter(group => group.coachId === coachId);
/**
 * Returns the stored member, through which accepting and leaving change the status. Invited and
 * inactive members are found too, so callers check the status themselves.
 */
const memberOf = ({members}: Group, {account: me}: DemoContext) => members.find(({accountId}) => accountId === me?.id);
const allEntries = (group: Group) =>
  group.posts.flatMap(post => [post, ...post.comments.flatMap(comment => [comment, ...comment.replies])]);

function findEntry(context: DemoContext, id: string) {
  account(context);
  return find(visibleGroups(context).flatMap(allEntries), id, 'post');
}
const findPost = (context: DemoContext, id: string) =>
  find(
    visibleGroups(context).flatMap(({posts}) => posts),
    id,
    'post',
  );
/**
 * Accepts the id of a comment or of one of its replies and returns the comment in both cases. The
 * reply mutations rely on this to reach the list that holds a reply.
 */
const findComment = (context: DemoContext, id: string) => {
  const comments = visibleGroups(context).flatMap(({posts}) => posts.flatMap(post => post.comments));
  return (
    comments.find(({id: own, replies}) => own === id || replies.some(reply => reply.id === id)) ??
    refuse('No such comment', 'NOT_FOUND')
  );
};

/**
 * The author is copied before isMe is added, so the stored member stays free of the caller's view.
 * Reactors are sought in all groups, where a person in two groups appears twice, so only the first
 * member for an account is kept.
 */
const dataOf = ({author, body, createdAt, attachments, highFives}: Entry, context: DemoContext) => ({
  body,
  createdAt,
  attachments,
  author: {...author, isMe: author.accountId === context.account?.id},
  reactions: [
    {
      type: 'highFive' as const,
      count: highFives.length,
      reacted: highFives.includes(context.account?.id ?? ''),
      reactors: context.store.groups
        .flatMap(({members}) => members)
        .filter(
          (member, index, all) =>
            highFives.includes(member.accountId ?? '') &&
            all.findIndex(other => other.accountId === member.accountId) === index,
        ),
    },
  ],
});

const asReply = (reply: Entry, context: DemoContext): ClientGroupPostCommentReply => ({
  id: reply.id,
  data: dataOf(reply, context),
});
const asComment = (comment: Comment, context: DemoContext): ClientGroupPostComment => ({
  id: comment.id,
  data: dataOf(comment, context),
  repliesCount: comment.replies.length,
});
const asPost = (post: Post, context: DemoContext): ClientGroupPost => ({
  id: post.id,
  data: dataOf(post, context),
  pinnedAt: post.pinnedAt,
  commentsCount: post.comments.length,
});

function asGroup(group: Group, context: DemoContext): ClientGroup {
  // Someone who has not marked the group as viewed is taken to have last looked at the start of
  // yesterday.
  const seen = group.viewedAt[context.account?.id ?? ''] ?? daysAgo(1, '00:00');
  const active = group.members.filter(({status}) => status === 'active');
  // Compares ISO strings, which sort like their times as long as they share one format. An
  // author's own entries are not new to them.
  const isNew = ({createdAt, author}: Entry) => createdAt > seen && author.accountId !== context.account?.id;
  // A post enters at most one of the two counts: new posts, or older ones with a new comment. On
  // first sight of the seeded posts the coach gets 1 and 0, while a client who wrote the newest
  // post gets 0 and 1. Replies matter just for lastActivityAt, which is null without posts.
  return {
    id: group.id,
    name: group.name,
    description: group.description,
    coverPhoto: picture('landscape', group.name),
    avatarPhoto: picture('logo', group.name),
    activeMembersCount: active.length,
    invitedUsersCount: group.members.length - active.length,
    newPostsCount: group.posts.filter(isNew).length,
    postsWithNewActivitiesCount: group.posts.filter(post => !isNew(post) && post.comments.some(isNew)).length,
    lastActivityAt:
      allEntries(group)
        .map(({createdAt}) => createdAt)
        .sort()
        .at(-1) ?? null,
    me: memberOf(group, context),
    members: active.map(member => ({...member, isMe: member.accountId === context.account?.id})),
  };
}

/**
 * Rests on asGroup, so an invitation shows the same counts as the group. clientGroupId, not id, is
 * the one to accept with.
 */
function asInvitation(group: Group, context: DemoContext): ClientGroupInvitation {
  const {id, me, name, description, coverPhoto, avatarPhoto, activeMembersCount, invitedUsersCount, lastActivityAt} =
    asGroup(group, context);
  return {
    id: idOf(`invitation ${id}`),
    clientGroupId: id,
    me,
    name,
    description,
    coverPhoto,
    avatarPhoto,
    activeMembersCount,
    invitedUsersCount,
    lastActivityAt,
  };
}

/**
 * Builds the entry without storing it; the caller puts it in the right list.
 */
const newEntry = (
  context: DemoContext,
  group: Group,
  body: string,
  secrets: readonly string[] | null | undefined,
): Entry => {
  const author = memberOf(group, context);
  // Turns down strangers as well as invited and inactive members. After this line the author is
  // known to exist.
  if (author?.status !== 'active') return refuse('Only members can write here', 'FORBIDDEN');
  const attachments = (secrets ?? []).map(secret => context.store.uploadedFile(secret));
  // Blank text counts as nothing, but an attachment alone will do. The text is stored as typed,
  // not trimmed.
  if (!body.trim() && attachments.length === 0) refuse('Write something first');
  return {id: newId(), author, body, createdAt: now(), attachments, highFives: []};
};

/**
 * Matches by object identity, so it needs a post taken from the store and not yet removed; a copy
 * would find no group.
 */
const groupOfPost = (context: DemoContext, post: Post) =>
  visibleGroups(context).find(({posts}) => posts.includes(post))!;

/**
 * Takes the caller out before adding them again, so a repeated call can't count twice. With a and
 * b in the list and b calling, true gives a, b and false gives a.
 */
function react(context: DemoContext, id: string, reacted: boolean) {
  const entry = findEntry(context, id);
  const me = account(context).id;
  entry.highFives = [...entry.highFives.filter(other => other !== me), ...(reacted ? [me] : [])];
}

/** Authors remove their own words; the coach removes any. */
function mayRemove(context: DemoContext, {author}: Entry) {
  // A context without a client skips this test, which is how the coach gets through. Callers must
  // run it before they change a list.
  if (context.client && author.accountId !== context.account?.id)
    refuse('Only the author can delete this', 'FORBIDDEN');
}

/**
 * Offset 20 without a limit yields positions 20 to 39. A limit of 0 is kept and gives nothing.
 */
const slice = <Item>(items: Item[], offset?: number | null, limit?: number | null) =>
  items.slice(offset ?? 0, (offset ?? 0) + (limit ?? 20));
const resolvers: Resolvers = {
  Query: {
    clientGroup: (_, {id}, context) => asGroup(find(visibleGroups(context), id, 'group'), context),
    clientGroupPost: (_, {id}, context) => asPost(findPost(context, id), context),
    clientGroupPostComment: (_, {id}, context) => asComment(findComment(context, id), context),
    // Ignores case and leaves out people who have not accepted or have left.
    clientGroupMemberSearch: (_, {input: {clientGroupId, searchQuery}}, context) => ({
      clientGroupMembers: find(visibleGroups(context), clientGroupId, 'group').members.filter(
        ({name, status}) => status === 'active' && name?.toLowerCase().includes(searchQuery.toLowerCase()),
      ),
    }),
  },
  Coach: {
    clientGroups: (_, __, context) => visibleGroups(context).map(group => asGroup(group, context)),
  },
  Profile: {
    clientGroups: ofClient((_, __, context) =>
      visibleGroups(context)
        .filter(group => memberOf(group, context)?.status === 'active')
        .map(group => asGroup(group, context)),
    ),
    clientGroupInvitations: ofClient((_, __, context) =>
      visibleGroups(context)
        .filter(group => memberOf(group, context)?.status === 'invited')
        .map(group => asInvitation(group, context)),
    ),
  },
  ClientGroup: {
    pinnedPost: ({id}, _, context) => {
      const pinned = find(visibleGroups(context), id, 'group').posts.find(({pinnedAt}) => pinnedAt);
      return pinned ? asPost(pinned, context) : null;
    },
    posts: ({id}, {limit, offset, orderBy, filter}, context) => {
      const me = context.account?.id;
      // Comments are newest first, so the first is the latest. A post without comments falls back
      // to its own date.
      const latest = (post: Post) =>
        orderBy === 'latestComment' ? (post.comments[0]?.createdAt ?? post.createdAt) : post.createdAt;
      // Writing the post or a comment counts as taking part; replies and high fives do not.
      const takesPart = (post: Post) => [post, ...post.comments].some(({author}) => author.accountId === me);
      const posts = find(visibleGroups(context), id, 'group').posts.filter(
        post => filter !== 'participating' || takesPart(post),
      );
      // Sorts before cutting the page, so offset counts positions in the requested order.
      return slice([...posts].sort(newestFirst(latest)), offset, limit).map(post => asPost(post, context));
    },
  },
  ClientGroupPost: {
    comments: ({id}, {limit, offset}, context) =>
      slice(findPost(context, id!).comments, offset, limit).map(comment => asComment(comment, context)),
    comment: (_, {id}, context) => (id ? asComment(findComment(context, id), context) : null),
  },
  ClientGroupPostComment: {
    replies: ({id}, {limit, offset}, context) =>
      slice(findComment(context, id!).replies, offset, limit).map(reply => asReply(reply, context)),
  },
  Mutation: {
    clientGroupMarkAsViewed: (_, {input: {clientGroupId, viewedAt}}, context) => {
      // Converts to the ISO form that asGroup compares as a string. An unreadable date makes
      // toISOString throw, and nothing is stored.
      find(visibleGroups(context), clientGroupId, 'group').viewedAt[account(context).id] = new Date(
        viewedAt,
      ).toISOString();
      return true;
    },
    clientGroupAcceptInvitation: (_, {clientGroupId}, context) => {
      ownClient(context);
      const group = find(visibleGroups(context), clientGroupId, 'group');
      const me = memberOf(group, context) ?? refuse('No invitation to this group', 'FORBIDDEN');
      // Moves the group from the invitations to the groups of the client's profile, as both lists
      // filter on this status.
      me.status = 'active';
      return {clientGroup: asGroup(group, context)};
    },
    clientGroupLeave: (_, {id}, context) => {
      ownClient(context);
      const me = memberOf(find(visibleGroups(context), id, 'group'), context) ?? refuse('Not a member', 'FORBIDDEN');
      // The member stays in the list, so old posts keep their author, while newEntry refuses
      // further ones.
      me.status = 'inactive';
      return true;
    },
    clientGroupPostCreate: (_, {input: {clientGroupId, body, attachmentSecrets}}, context) => {
      const group = find(visibleGroups(context), clientGroupId, 'group');
      const post = {...newEntry(context, group, body, attachmentSecrets), comments: [], pinnedAt: null};
      group.posts.unshift(post);
      return {post: asPost(post, context)};
    },
    clientGroupPostPin: (_, {input: {id}}, context) => {
      asCoach(context);
      const post = findPost(context, id);
      // Clears the pins of the whole group first, which keeps the rule of one pinned post.
      for (const other of groupOfPost(context, post).posts) other.pinnedAt = null;
      post.pinnedAt = now();
      return {post: asPost(post, context)};
    },
    clientGroupPostUnpin: (_, {input: {id}}, context) => {
      asCoach(context);
      return {post: asPost(Object.assign(findPost(context, id), {pinnedAt: null}), context)};
    },
    clientGroupPostArchive: (_, {id}, context) => {
      const post = findPost(context, id);
      mayRemove(context, post);
      // groupOfPost must run while the post is still in its list. The response can follow, as post
      // still holds the removed object.
      remove(groupOfPost(context, post).posts, id);
      return {post: asPost(post, context)};
    },
    clientGroupPostFlag: (_, {id}, context) => !!findPost(context, id),
    clientGroupPostReact: (_, {input: {postId, reacted}}, context) => {
      react(context, postId, reacted);
      return {post: asPost(findPost(context, postId), context)};
    },
    clientGroupPostCommentCreate: (_, {input: {postId, body, attachmentSecrets}}, context) => {
      const post = findPost(context, postId);
      post.comments.unshift({...newEntry(context, groupOfPost(context, post), body, attachmentSecrets), replies: []});
      return {post: asPost(post, context)};
    },
    clientGroupPostCommentArchive: (_, {id}, context) => {
      const comment = findComment(context, id);
      mayRemove(context, comment);
      // A comment has no link to its post, so the post is found by searching for the same object.
      const post = visibleGroups(context)
        .flatMap(({posts}) => posts)
        .find(({comments}) => comments.includes(comment));
      post?.comments.splice(post.comments.indexOf(comment), 1);
      return {comment: asComment(comment, context)};
    },
    clientGroupPostCommentFlag: (_, {id}, context) => !!findComment(context, id),
    clientGroupPostCommentReact: (_, {input: {commentId, reacted}}, context) => {
      react(context, commentId, reacted);
      return {comment: asComment(findComment(context, commentId), context)};
    },
    clientGroupPostCommentReplyCreate: (_, {input: {postId, masterCommentId, body, attachmentSecrets}}, context) => {
      const post = findPost(context, postId);
      // Appends, unlike posts and comments. If masterCommentId is a reply's id, the new reply
      // joins the same comment.
      findComment(context, masterCommentId).replies.push(
        newEntry(context, groupOfPost(context, post), body, attachmentSecrets),
      );
      return {post: asPost(post, context)};
    },
    clientGroupPostCommentReplyArchive: (_, {id}, context) => {
      // Leads from the reply's id to the list that holds it, for both the author check and the
      // removal.
      const {replies} = findComment(context, id);
      mayRemove(context, find(replies, id, 'reply'));
      return {reply: asReply(remove(replies, id), context)};
    },
    clientGroupPostCommentReplyReact: (_, {input: {commentId, reacted}}, context) => {
      react(context, commentId, reacted);
      return {reply: asReply(findEntry(context, commentId), context)};
    },
  },
};

export const groups: Area = {resolvers, shows: []};
