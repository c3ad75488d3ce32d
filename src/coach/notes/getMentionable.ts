import type {TeamMembersQueryQuery} from '@/api/operations/notes/NoteEditor.generated';
import {parseMentions} from '@/shared/mentions';

export interface Colleague {
  id: string;
  name: string;
  avatarUrl?: string | null;
}

/** Finds colleagues by the text after an "@". Excludes the current coach and everyone the note already mentions. */
export function getMentionable(
  {me, getTeamMembersByCoach: team}: TeamMembersQueryQuery,
  content: string,
  keyword: string,
): Colleague[] {
  const mentioned = new Set(parseMentions(content).map(({mention}) => mention?.id));
  return (team ?? []).flatMap(({id, firstName, archivedAt, coachProfile}) => {
    const isMatch = firstName?.toLocaleLowerCase().includes(keyword.toLocaleLowerCase());
    if (!firstName || !isMatch || archivedAt || id === me?.id || mentioned.has(id)) return [];
    return {id, name: firstName, avatarUrl: coachProfile?.avatar?.thumbnailPath};
  });
}
