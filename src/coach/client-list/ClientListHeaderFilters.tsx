/*
 * Shows the applied status and tag filters as chips, each of which can be deleted by itself.
 * Deleting writes straight to the shared atoms, so it takes effect without the filter screen.
 */
import {useAtom} from 'jotai';

import type {TagSelect_CoachFragment} from '@/api/operations/clients/ClientList.generated';
import {XStack} from '@/ui';

import {ClientTag} from './filters/ClientTag';
import {StatusChip} from './filters/StatusChip';
import {excludeTagsAtom, filterAtom, includeTagsAtom} from './listState';

interface ClientListHeaderFiltersProps {
  coach?: TagSelect_CoachFragment;
}

export function ClientListHeaderFilters({coach}: ClientListHeaderFiltersProps) {
  const [filter, setFilter] = useAtom(filterAtom);
  const included = useTagChips(coach, includeTagsAtom);
  const excluded = useTagChips(coach, excludeTagsAtom, true);
  // Without chips there is no row at all, as its padding would leave a gap.
  if (!filter && included.length + excluded.length === 0) return null;
  return (
    <XStack flexWrap="wrap" gap="$8" px="$16" pb="$8">
      {filter && <StatusChip filter={filter} isSelected onDelete={() => setFilter(null)} />}
      {included}
      {excluded}
    </XStack>
  );
}

function useTagChips(coach: ClientListHeaderFiltersProps['coach'], atom: typeof includeTagsAtom, exclude = false) {
  const [ids, setIds] = useAtom(atom);
  // Ids without a matching tag add nothing: for ids a and x, and a coach who has only a, one chip
  // appears.
  const tags = ids.flatMap(id => coach?.tags?.find(tag => tag.id === id) ?? []);
  return tags.map(tag => (
    <ClientTag
      key={tag.id}
      tag={tag}
      isSelected
      exclude={exclude}
      shortName
      onDelete={() => setIds(ids.filter(id => id !== tag.id))}
    />
  ));
}
