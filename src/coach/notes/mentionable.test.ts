/*
 * Checks which team members are suggested after an "@", given the note's text and the letters
 * typed so far.
 */
import {getMentionable} from './mentionable';

const member = (id: string, firstName: string | null, archivedAt: string | null = null) =>
  ({__typename: 'TeamMember', id, firstName, archivedAt, coachProfile: null}) as const;

/**
 * Three members must never be suggested: the coach's own entry, the archived Jan and the one
 * without a name. An empty keyword therefore leaves three of six.
 */
const team = {
  me: {__typename: 'AccountProfile', id: 'me'},
  getTeamMembersByCoach: [
    member('me', 'Hanna'),
    member('1', 'Anna'),
    member('2', 'Dan (Oslo)'),
    member('3', 'Ben'),
    member('4', 'Jan', '2026-01-01'),
    member('5', null),
  ],
} as const;

it.each([
  ['everybody else who is in the team', '', '', ['Anna', 'Dan (Oslo)', 'Ben']],
  ['names that hold the letters, in any case', '', 'AN', ['Anna', 'Dan (Oslo)']],
  ['nobody twice', 'Ask {@}[Anna](1)', 'an', ['Dan (Oslo)']],
  ['nobody whose name doesn’t fit', '', 'dan (b', []],
])('offers %s', (_, content, keyword, names) => {
  // Spreading turns the readonly tuple that `as const` creates into an ordinary mutable array.
  const found = getMentionable({...team, getTeamMembersByCoach: [...team.getTeamMembersByCoach]}, content, keyword);
  expect(found.map(({name}) => name)).toEqual(names);
});
