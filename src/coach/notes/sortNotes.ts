interface Note {
  createdAt: string | null;
  pinnedAt: string | null;
}

const compare = (one: string, other: string) => (one < other ? -1 : Number(one > other));
/** Sorts after every ISO date. */
const NOT_PINNED = '~';

/** Pinned notes first, in the order in which they were pinned. Then the others, oldest first. */
export const sortNotes = <Item extends Note>(notes: readonly Item[]) =>
  [...notes].sort(
    (one, other) =>
      compare(one.pinnedAt ?? NOT_PINNED, other.pinnedAt ?? NOT_PINNED) ||
      compare(one.createdAt ?? '', other.createdAt ?? ''),
  );
