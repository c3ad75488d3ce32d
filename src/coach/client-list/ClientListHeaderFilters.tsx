import {useAtom} from 'jotai';

import type {TagSelect_CoachFragment} from '@/api/operations/clients/ClientList.generated';
import {XStack} from '@/ui';

import {ClientTag} from './filters/ClientTag';
import {StatusChip} from './filters/StatusChip';
import {excludeTagsAtom, filterAtom, includeTagsAtom} from './listState';

interface ClientListHeaderFiltersProps {
  coach?: TagSelect_CoachFragment;
}

/** What narrows the list, each with a way to be rid of it. */
export function ClientListHeaderFilters({coach}: ClientListHeaderFiltersProps) {
  const [filter, setFilter] = useAtom(filterAtom);
  const [includeTags, setIncludeTags] = useAtom(includeTagsAtom);
  const [excludeTags, setExcludeTags] = useAtom(excludeTagsAtom);
  const find = (ids: string[]) => ids.flatMap(id => coach?.tags?.find(tag => tag.id === id) ?? []);
  const included = find(includeTags);
  const excluded = find(excludeTags);
  if (!filter && included.length + excluded.length === 0) return null;
  return (
    <XStack flexWrap="wrap" gap="$8" px="$16" pb="$8">
      {filter && <StatusChip filter={filter} isSelected onDelete={() => setFilter(null)} />}
      {included.map(tag => (
        <ClientTag
          key={tag.id}
          tag={tag}
          isSelected
          shortName
          onDelete={() => setIncludeTags(ids => ids.filter(id => id !== tag.id))}
        />
      ))}
      {excluded.map(tag => (
        <ClientTag
          key={tag.id}
          tag={tag}
          isSelected
          exclude
          shortName
          onDelete={() => setExcludeTags(ids => ids.filter(id => id !== tag.id))}
        />
      ))}
    </XStack>
  );
}
