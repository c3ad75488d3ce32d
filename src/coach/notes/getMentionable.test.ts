/*
 * Runs `getMentionable` on one fixed team, so the cases differ only in the note's text and the
 * typed keyword.
 */
import {getMentionable} from './getMentionable';

const member = (id: string, firstName: string | null, archivedAt: string | null = null) =>
  ({__typename: 'TeamMember', id, firstName, archivedAt, coachProfile: null}) as const;

/**
 * "an" also occurs in Hanna and Jan, but Hanna is the coach herself and Jan is archived. The last
 * member has no name to match.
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

// The open bracket in "dan (b" would be a syntax error if the keyword were used as a regular
// expression.
it.each([
  ['all other team members', '', '', ['Anna', 'Dan (Oslo)', 'Ben']],
  ['names that contain the text, ignoring case', '', 'AN', ['Anna', 'Dan (Oslo)']],
  ['only people who aren’t mentioned yet', 'Ask {@}[Anna](1)', 'an', ['Dan (Oslo)']],
  ['nobody if no name matches', '', 'dan (b', []],
])('suggests %s', (_, content, keyword, names) => {
  const found = getMentionable({...team, getTeamMembersByCoach: [...team.getTeamMembersByCoach]}, content, keyword);
  expect(found.map(({name}) => name)).toEqual(names);
});
