interface Note {
  createdAt: string | null;
  pinnedAt: string | null;
}

const compare = (one: string, other: string) => (one < other ? -1 : Number(one > other));
/** Later than every time. */
const NEVER = '~';

/** Pinned notes first, the one pinned earliest on top; then the others, oldest first. Times are ISO texts. */
export const sortNotes = <Item extends Note>(notes: readonly Item[]) =>
  [...notes].sort(
    (one, other) =>
      compare(one.pinnedAt ?? NEVER, other.pinnedAt ?? NEVER) || compare(one.createdAt ?? '', other.createdAt ?? ''),
  );
