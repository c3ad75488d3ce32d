/*
 * Shows the search field next to the button for the filter screen. Each change of the text goes
 * straight to a shared atom, and the button is disabled while it has no handler.
 */
import {useAtom} from 'jotai';

import {useMessengerTranslation} from '@/i18n';
import {SearchInput, XStack} from '@/ui';
import {Colors, MessengerIconButton} from '@/ui/messenger';

import {searchStringAtom} from './listState';

interface ClientListSearchProps {
  /** Undefined until the tags to filter by are loaded. */
  onPressFilter?: () => void;
}

export function ClientListSearch({onPressFilter}: ClientListSearchProps) {
  const {t} = useMessengerTranslation();
  // Kept outside the component, so that the text can also be cleared from elsewhere, for example
  // by a logout.
  const [searchString, setSearchString] = useAtom(searchStringAtom);
  return (
    <XStack ai="center" gap="$8" pl="$16" pr="$12" pb="$8">
      <SearchInput
        value={searchString}
        onChangeText={setSearchString}
        placeholder={t('client_list.search_clients')}
        autoCorrect={false}
      />
      <MessengerIconButton
        icon="filter"
        aria-label={t('filters')}
        color={Colors.Icon.fill}
        iconSize={30}
        size="small"
        hitSlop={8}
        disabled={!onPressFilter}
        onPress={onPressFilter}
      />
    </XStack>
  );
}
