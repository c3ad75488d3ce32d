/*
 * Runs the client groups of a coach: posts with comments and replies, high fives, invitations and
 * notifications. Resolvers look up the stored objects through visibleGroups, change them in place
 * and return a fresh view made by asGroup, asPost, asComment or asReply. These views leave out
 * nested posts, comments and replies, which the field resolvers look up again by id. New entries
 * go to the front of their lists, after newEntry has checked the author and the content.
 */
import {
  account,
  findOrThrow,
  removeOrThrow,
  requireClient,
  requireCoach,
  resolveFromClient,
  throwGraphQLError,
} from '../../access';
import type {DemoContext} from '../../context';
import {daysAgo, newestFirst, now} from '../../dates';
import type {DemoFeature} from '../../feature';
import {newId, stableId} from '../../ids';
import {imageFile} from '../../pictures';
import type {
  ClientGroup,
  ClientGroupInvitation,
  ClientGroupPost,
  ClientGroupPostComment,
  ClientGroupPostCommentReply,
  Resolvers,
} from '../../resolverTypes.generated';
import type {DemoStore} from '../../store';

import {type Comment, type Entry, type Group, type Post} from './posts';

export {createGroupData, generatePosts} from './posts';

/**
 * Limits lookups to the groups of the context's coach, so an id from another coach's group is not
 * found. The filtered array is new but holds the stored groups, so changes to them last.
 */
const visibleGroups = ({store, coachId}: DemoContext) => store.groups.filter(group => group.coachId === coachId);
/**
 * Returns the stored member, which lets the mutations change the status directly. The result is
 * undefined for somebody who doesn't belong to the group.
 */
const memberOf = ({members}: Group, {account: me}: DemoContext) => members.find(({accountId}) => accountId === me?.id);
/**
 * Flattens the threads: a post, then its first comment with its replies, then the next comment.
 * The result is not sorted by date.
 */
const allEntries = (group: Group) =>
  group.posts.flatMap(post => [post, ...post.comments.flatMap(comment => [comment, ...comment.replies])]);

/**
 * Accepts the id of a post, a comment or a reply, which is what lets react serve all three.
 */
function findEntry(context: DemoContext, id: string) {
  account(context);
  return findOrThrow(visibleGroups(context).flatMap(allEntries), id, 'post');
}
const findPost = (context: DemoContext, id: string) =>
  visibleGroups(context)
    .flatMap(({posts}) => posts)
    .find(post => post.id === id) ?? throwGraphQLError('Client group post not found', 'NOT_FOUND');
/**
 * Also accepts the id of a reply and then returns the comment that contains it. The resolvers for
 * replies rely on this to get from a reply to its list.
 */
const findComment = (context: DemoContext, id: string) => {
  const comments = visibleGroups(context).flatMap(({posts}) => posts.flatMap(post => post.comments));
  return (
    comments.find(({id: own, replies}) => own === id || replies.some(reply => reply.id === id)) ??
    throwGraphQLError('No such comment', 'NOT_FOUND')
  );
};

/**
 * The part that posts, comments and replies have in common. `highFives` holds account ids, while
 * the reactors are members, so they are looked up in the groups. Somebody who belongs to two
 * groups is found twice, and findIndex keeps only the first of these records.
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
/** Replies can be queried like comments. */
function commentOrReply(context: DemoContext, id: string): Comment {
  // For a reply this is the surrounding comment, hence the second search. A reply gets an empty
  // list of its own, so that asComment can count it as 0 replies.
  const comment = findComment(context, id);
  const reply = comment.replies.find(one => one.id === id);
  return reply ? {...reply, replies: []} : comment;
}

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

/** Whether the user has written in the post's thread or is mentioned there. */
function isParticipant(post: Post, {account: me}: DemoContext) {
  const entries = [post, ...post.comments.flatMap(comment => [comment, ...comment.replies])];
  // Mentions are links in the text with the account id as their target, as in [Name](id). Looking
  // for the end of the link finds them whatever name is shown.
  return me !== null && entries.some(({author, body}) => author.accountId === me.id || body.includes(`](${me.id})`));
}

function asGroup(group: Group, context: DemoContext): ClientGroup {
  // Somebody who has not opened the group yet sees everything since the start of yesterday as new.
  const seen = group.viewedAt[context.account?.id ?? ''] ?? daysAgo(1, '00:00');
  const active = group.members.filter(({status}) => status === 'active');
  // Compares the dates without parsing them, so they need a common format. Your own entries don't
  // count as new.
  const isNew = ({createdAt, author}: Entry) => createdAt > seen && author.accountId !== context.account?.id;
  // Looks at comments and replies but not at the post itself, which newPostsCount covers. With one
  // new reply in a thread you take part in, postsWithNewActivitiesCount is 1 and newPostsCount 0.
  const hasNews = ({comments}: Post) => comments.some(comment => [comment, ...comment.replies].some(isNew));
  // The last activity is the latest date among posts, comments and replies, or null for a group
  // without posts. Invited members are counted apart from the active ones, and those who left in
  // neither number.
  return {
    id: group.id,
    name: group.name,
    description: group.description,
    coverPhoto: imageFile('landscape', group.name),
    avatarPhoto: imageFile('logo', group.name),
    activeMembersCount: active.length,
    invitedUsersCount: group.members.filter(({status}) => status === 'invited').length,
    newPostsCount: group.posts.filter(isNew).length,
    postsWithNewActivitiesCount: group.posts.filter(post => isParticipant(post, context) && hasNews(post)).length,
    lastActivityAt:
      allEntries(group)
        .map(({createdAt}) => createdAt)
        .sort()
        .at(-1) ?? null,
    me: memberOf(group, context),
    members: group.members.map(member => ({...member, isMe: member.accountId === context.account?.id})),
  };
}

/**
 * Picks from asGroup what somebody may see before joining, without the members and the counts of
 * new posts. The invitation has an id of its own, derived from the group's, so accepting it needs
 * clientGroupId instead.
 */
function toInvitation(group: Group, context: DemoContext): ClientGroupInvitation {
  const {id, me, name, description, coverPhoto, avatarPhoto, activeMembersCount, invitedUsersCount, lastActivityAt} =
    asGroup(group, context);
  return {
    id: stableId(`invitation ${id}`),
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
 * Checks and creates an entry but doesn't store it; the caller puts it into the right list. If a
 * check fails, the group stays unchanged.
 */
const newEntry = (
  context: DemoContext,
  group: Group,
  body: string,
  secrets: readonly string[] | null | undefined,
): Entry => {
  const author = memberOf(group, context);
  // Being invited or having left is not enough. The check applies to coaches as well, so they need
  // an active membership in the group to write.
  if (author?.status !== 'active') return throwGraphQLError('Only members can write here', 'FORBIDDEN');
  const attachments = (secrets ?? []).map(secret => context.store.uploadedFile(secret));
  // A text of spaces counts as empty, but is accepted together with an attachment. The body is
  // stored as it was typed.
  if (!body.trim() && attachments.length === 0) throwGraphQLError('Write something first');
  return {id: newId(), author, body, createdAt: now(), attachments, highFives: []};
};

/**
 * Compares by identity, so it needs the stored post from findPost, not a view from asPost. The
 * post must still be in its group, or the result is undefined in spite of the type.
 */
const groupOfPost = (context: DemoContext, post: Post) =>
  visibleGroups(context).find(({posts}) => posts.includes(post))!;

/** Sends a push notification to the other members. */
function notifyMembers({store, account: me}: DemoContext, group: Group, entry: {postId: string; commentId?: string}) {
  // Leaves out the sender as well as members who are only invited or have left.
  const others = group.members.filter(({accountId, status}) => status === 'active' && accountId !== me?.id);
  store.pushService.notify(
    others.map(({accountId}) => accountId),
    {clientGroupId: group.id, ...entry},
  );
}

function react(context: DemoContext, id: string, reacted: boolean) {
  const entry = findEntry(context, id);
  const me = account(context).id;
  // Removes your id before adding it again, so reacting twice still counts once. With ['a', 'b']
  // and you as 'a', true gives ['b', 'a'] and false gives ['b'].
  entry.highFives = [...entry.highFives.filter(other => other !== me), ...(reacted ? [me] : [])];
}

/** Authors can delete their own entries, the coach all. */
function canRemove(context: DemoContext, {author}: Entry) {
  // The check applies only if the context has a client, which is how the coach gets past it.
  if (context.client && author.accountId !== context.account?.id)
    throwGraphQLError('Only the author can delete this', 'FORBIDDEN');
}

/**
 * Without a limit a page has 20 items: an offset of 20 returns those at positions 20 to 39. An
 * offset beyond the end gives an empty list.
 */
const slice = <Item>(items: Item[], offset?: number | null, limit?: number | null) =>
  items.slice(offset ?? 0, (offset ?? 0) + (limit ?? 20));
const resolvers: Resolvers = {
  Query: {
    clientGroup: (_, {id}, context) => asGroup(findOrThrow(visibleGroups(context), id, 'group'), context),
    clientGroupPost: (_, {id}, context) => asPost(findPost(context, id), context),
    clientGroupPostComment: (_, {id}, context) => asComment(commentOrReply(context, id), context),
    // The search ignores case and finds former members too, but not invited ones. An empty query
    // matches everybody with a name.
    clientGroupMemberSearch: (_, {input: {clientGroupId, searchQuery}}, context) => ({
      clientGroupMembers: findOrThrow(visibleGroups(context), clientGroupId, 'group').members.filter(
        ({name, status}) => status !== 'invited' && name?.toLowerCase().includes(searchQuery.toLowerCase()),
      ),
    }),
  },
  Coach: {
    clientGroups: (_, __, context) => visibleGroups(context).map(group => asGroup(group, context)),
  },
  Profile: {
    clientGroups: resolveFromClient((_, __, context) =>
      visibleGroups(context)
        .filter(group => memberOf(group, context)?.status === 'active')
        .map(group => asGroup(group, context)),
    ),
    clientGroupInvitations: resolveFromClient((_, __, context) =>
      visibleGroups(context)
        .filter(group => memberOf(group, context)?.status === 'invited')
        .map(group => toInvitation(group, context)),
    ),
  },
  ClientGroup: {
    pinnedPost: ({id}, _, context) => {
      // Looks the group up again, because the parent object is the view from asGroup and has no
      // stored posts.
      const pinned = findOrThrow(visibleGroups(context), id, 'group').posts.find(({pinnedAt}) => pinnedAt);
      return pinned ? asPost(pinned, context) : null;
    },
    posts: ({id}, {limit, offset, orderBy, filter}, context) => {
      // New comments are added at the front, so the first is taken as the latest. A post without
      // comments is sorted by its own date.
      const latest = (post: Post) =>
        orderBy === 'latestComment' ? (post.comments[0]?.createdAt ?? post.createdAt) : post.createdAt;
      const posts = findOrThrow(visibleGroups(context), id, 'group').posts.filter(
        post => filter !== 'participating' || isParticipant(post, context),
      );
      // Sorts before cutting out the page, so that offset and limit refer to the sorted list.
      return slice([...posts].sort(newestFirst(latest)), offset, limit).map(post => asPost(post, context));
    },
  },
  ClientGroupPost: {
    comments: ({id}, {limit, offset}, context) =>
      slice(findPost(context, id!).comments, offset, limit).map(comment => asComment(comment, context)),
    comment: ({id: postId}, {id}, context) => {
      // Return null for a deleted comment, not an error.
      const comment = findPost(context, postId!).comments.find(one => one.id === id);
      return comment ? asComment(comment, context) : null;
    },
  },
  ClientGroupPostComment: {
    replies: ({id}, {limit, offset}, context) =>
      slice(findComment(context, id!).replies, offset, limit).map(reply => asReply(reply, context)),
  },
  Mutation: {
    clientGroupMarkAsViewed: (_, {input: {clientGroupId, viewedAt}}, context) => {
      // Stored per account, so one member's visit doesn't affect what is new for another.
      // Converting to an ISO string gives the format that asGroup compares as text.
      findOrThrow(visibleGroups(context), clientGroupId, 'group').viewedAt[account(context).id] = new Date(
        viewedAt,
      ).toISOString();
      return true;
    },
    clientGroupAcceptInvitation: (_, {clientGroupId}, context) => {
      requireClient(context);
      const group = findOrThrow(visibleGroups(context), clientGroupId, 'group');
      // An invitation is a member with the status 'invited', so there must already be a record,
      // and accepting only changes its status.
      const me = memberOf(group, context) ?? throwGraphQLError('No invitation to this group', 'FORBIDDEN');
      me.status = 'active';
      return {clientGroup: asGroup(group, context)};
    },
    clientGroupLeave: (_, {id}, context) => {
      requireClient(context);
      const me =
        memberOf(findOrThrow(visibleGroups(context), id, 'group'), context) ??
        throwGraphQLError('Not a member', 'FORBIDDEN');
      // The member stays in the list, so the group still knows who wrote the older posts. It
      // disappears from the client's own groups, which require the status 'active'.
      me.status = 'inactive';
      return true;
    },
    clientGroupPostCreate: (_, {input: {clientGroupId, body, attachmentSecrets}}, context) => {
      const group = findOrThrow(visibleGroups(context), clientGroupId, 'group');
      // Runs before the post is added and the others are notified, so a rejected post causes
      // neither.
      const post = {...newEntry(context, group, body, attachmentSecrets), comments: [], pinnedAt: null};
      group.posts.unshift(post);
      notifyMembers(context, group, {postId: post.id});
      return {post: asPost(post, context)};
    },
    clientGroupPostPin: (_, {input: {id}}, context) => {
      requireCoach(context);
      const post = findPost(context, id);
      // Clears the whole group first, which keeps at most one post pinned.
      for (const other of groupOfPost(context, post).posts) other.pinnedAt = null;
      post.pinnedAt = now();
      return {post: asPost(post, context)};
    },
    clientGroupPostUnpin: (_, {input: {id}}, context) => {
      requireCoach(context);
      return {post: asPost(Object.assign(findPost(context, id), {pinnedAt: null}), context)};
    },
    clientGroupPostArchive: (_, {id}, context) => {
      const post = findPost(context, id);
      // Has to come before the removal, since nothing would put the post back if the check failed
      // afterwards.
      canRemove(context, post);
      removeOrThrow(groupOfPost(context, post).posts, id);
      // The removed post is still held in the variable, so it can be returned although a new
      // lookup would fail.
      return {post: asPost(post, context)};
    },
    clientGroupPostFlag: (_, {id}, context) => !!findPost(context, id),
    clientGroupPostReact: (_, {input: {postId, reacted}}, context) => {
      react(context, postId, reacted);
      return {post: asPost(findPost(context, postId), context)};
    },
    clientGroupPostCommentCreate: (_, {input: {postId, body, attachmentSecrets}}, context) => {
      const post = findPost(context, postId);
      const group = groupOfPost(context, post);
      const comment = {...newEntry(context, group, body, attachmentSecrets), replies: []};
      post.comments.unshift(comment);
      notifyMembers(context, group, {postId, commentId: comment.id});
      return {post: asPost(post, context)};
    },
    clientGroupPostCommentArchive: (_, {id}, context) => {
      const comment = findComment(context, id);
      canRemove(context, comment);
      // A comment has no reference to its post, so the post is found by searching for the list
      // that contains this very object.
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
      const group = groupOfPost(context, post);
      // If the id belongs to a reply, findComment returns its parent, so the new reply lands
      // beside the other one and threads stay one level deep.
      findComment(context, masterCommentId).replies.unshift(newEntry(context, group, body, attachmentSecrets));
      // Names the comment that was replied to, not the new reply.
      notifyMembers(context, group, {postId, commentId: masterCommentId});
      return {post: asPost(post, context)};
    },
    clientGroupPostCommentReplyArchive: (_, {id}, context) => {
      // Given the id of a reply, this is the list that contains it. The id of a comment is not in
      // its own replies and leads to an error in the next step.
      const {replies} = findComment(context, id);
      canRemove(context, findOrThrow(replies, id, 'reply'));
      return {reply: asReply(removeOrThrow(replies, id), context)};
    },
    clientGroupPostCommentReplyReact: (_, {input: {commentId, reacted}}, context) => {
      react(context, commentId, reacted);
      // Uses findEntry because findComment would return the surrounding comment instead of the
      // reply.
      return {reply: asReply(findEntry(context, commentId), context)};
    },
  },
};

/** The coach's first group with posts. */
function firstGroup({groups: all}: DemoStore, coachId: string) {
  // Expects the coach to have such a group; the notifications below have no fallback.
  const group = all.find(one => one.coachId === coachId && one.posts.length > 0)!;
  return {group, clientGroupId: group.id};
}

export const groups: DemoFeature = {
  resolvers,
  notifications: {
    'A comment in a group': ({coachId, accountId}, store) => {
      const {group, clientGroupId} = firstGroup(store, coachId);
      // Prefers a post by the recipient, so that the comment answers something of theirs, and
      // otherwise takes the first post.
      const post = group.posts.find(({author}) => author.accountId === accountId) ?? group.posts[0]!;
      // Somebody other than the recipient, and not the coach, because the role has to be 'member'.
      const author = group.members.find(member => member.accountId !== accountId && member.role === 'member')!;
      const comment: Comment = {
        id: newId(),
        author,
        body: 'I was out too! Same time tomorrow?',
        createdAt: now(),
        attachments: [],
        highFives: [],
        replies: [],
      };
      // The comment is really stored, so the ids in the notification lead to something that can be
      // opened.
      post.comments.unshift(comment);
      return {clientGroupId, postId: post.id, commentId: comment.id};
    },
    'A reported comment (for the coach)': ({coachId}, store) => {
      const {group, clientGroupId} = firstGroup(store, coachId);
      // A post without comments would leave nothing to point to. From the one found, the last
      // comment in the list is used; the store is not changed.
      const post = group.posts.find(({comments}) => comments.length > 0)!;
      return {
        clientGroupId,
        flaggedClientGroupPostId: post.id,
        flaggedClientGroupPostCommentId: post.comments.at(-1)!.id,
      };
    },
  },
};
