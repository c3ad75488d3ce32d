import type {TeamMembersQueryQuery} from '@/api/operations/notes/NoteEditor.generated';
import {parseMentions} from '@/shared/mentions';

export interface Colleague {
  id: string;
  name: string;
  picture?: string | null;
}

/** Who of the team may be meant by what is typed after an "@": not oneself, and nobody whom the note names already. */
export function getMentionable(
  {me, getTeamMembersByCoach: team}: TeamMembersQueryQuery,
  content: string,
  keyword: string,
): Colleague[] {
  const mentioned = new Set(parseMentions(content).map(({mention}) => mention?.id));
  return (team ?? []).flatMap(({id, firstName, archivedAt, coachProfile}) => {
    const isMeant = firstName?.toLocaleLowerCase().includes(keyword.toLocaleLowerCase());
    if (!firstName || !isMeant || archivedAt || id === me?.id || mentioned.has(id)) return [];
    return {id, name: firstName, picture: coachProfile?.avatar?.thumbnailPath};
  });
}
