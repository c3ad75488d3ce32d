/*
 * A full screen search in which the client selects several options from a long list. The selection
 * is a local copy: it starts from the route params, changes through `toggle` and `changeAll`, and
 * reaches the caller through `onClose` only when the header's back button is pressed. The list
 * comes from `useSearch`, which stays empty until the opening delay has passed.
 */
import {useNavigation} from '@react-navigation/native';
import Fuse from 'fuse.js';
import {useMemo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useDelay} from '@/core/react/useDelay';
import {useLocale, useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';
import {useParams} from '@/shared/navigation';
import {Icon, IconButton, SearchInput, Separator, Stack, Text, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {List} from '@/ui/layout/List';

import type {QuestionOption} from '../model/form.types';
import {useCoachFormBuilderSelectOptions} from '../model/useCoachFormBuilderSelectOptions';

export interface SelectSearchParams {
  /**
   * Only seeds the local state. Later changes to this list have no effect on an open screen.
   */
  initialSelectedValues: string[];
  /**
   * A function, so that the options are built only once the screen needs them. `useSearch` calls
   * it again whenever its identity changes.
   */
  getOptions: () => QuestionOption[];
  placeholder?: string;
  /** Called with the selection when the client presses the header's back button. Leaving any other way discards it. */
  onClose: (selectedValues: string[]) => void;
}

/**
 * Building the options and the search index waits this long, so that it doesn't compete with the
 * opening animation.
 */
const OPENING_ANIMATION_MS = 100;

export function CoachFormBuilderSelectSearchScreen() {
  const {t} = useMobileTranslation();
  const {
    initialSelectedValues,
    getOptions,
    placeholder = t('search_for_ingredients'),
    onClose,
  } = useParams('CoachFormBuilderSelectSearchScreen');
  const navigation = useNavigation();
  const [selected, setSelected] = useState(initialSelectedValues);
  const [searchText, setSearchText] = useState('');
  // Decides whether the link above the list removes or adds the results.
  const [showsRemoveAll, setShowsRemoveAll] = useState(false);
  const isOpen = useDelay(OPENING_ANIMATION_MS, true);
  const results = useSearch(isOpen ? getOptions : undefined, searchText);
  const {toggleOption, setOptions} = useCoachFormBuilderSelectOptions({
    multiple: true,
    selectedOptions: selected,
    setSelectedOptions: setSelected,
  });

  // After a single change the results may no longer all be selected, so the link goes back to
  // "Select all".
  const toggle = (id: string) => {
    toggleOption(id);
    setShowsRemoveAll(false);
  };
  // Affects only the current results and keeps what was selected outside them. With a and x
  // selected and a and b found, the first press gives a, b, x and the second leaves x.
  const changeAll = () => {
    const found = results.map(({id}) => id);
    // Taking the results out first also prevents duplicates when they are added back.
    const others = selected.filter(id => !found.includes(id));
    setOptions(showsRemoveAll ? others : [...found, ...others]);
    setShowsRemoveAll(!showsRemoveAll);
  };
  const goBack = () => {
    // A second quick press would go back twice and call `onClose` again. After the first one the
    // screen is no longer focused.
    if (!navigation.isFocused()) return;
    navigation.goBack();
    onClose(selected);
  };

  // The link for all results needs a search text and at least one match, so it never applies to
  // the unfiltered list. `extraData` makes the rows update when only the selection changes, and
  // `keyboardShouldPersistTaps` lets a tap select a row while the keyboard is open.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <Header title={t('excluded_ingredients')} onBack={goBack} />
      <XStack px="$16" py="$12">
        <SearchInput autoFocus value={searchText} onChangeText={setSearchText} placeholder={placeholder} />
      </XStack>
      <Separator />
      <XStack px="$16" py="$8" jc="space-between">
        <Text variant="body2" color="$textSecondary">
          {searchText ? t('common.results') : t('common.all')}
        </Text>
        {searchText !== '' && results.length > 0 && (
          <Stack accessibilityRole="button" hitSlop={12} onPress={changeAll}>
            <Text variant="body2" color="$coachPrimary">
              {showsRemoveAll ? t('common.remove_all') : t('common.select_all')}
            </Text>
          </Stack>
        )}
      </XStack>
      <List
        data={results}
        extraData={selected}
        keyExtractor={({id}) => id}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{paddingBottom: 220}}
        renderItem={({item}) => (
          <OptionRow id={item.id} label={item.label} isSelected={selected.includes(item.id)} onPress={toggle} />
        )}
      />
    </YStack>
  );
}

function useSearch(getOptions: (() => QuestionOption[]) | undefined, text: string) {
  const locale = useLocale();
  // Memoized, because the index below is rebuilt whenever this array changes.
  const options = useMemo(() => getOptions?.() ?? [], [getOptions]);
  // In Fuse, 0 demands an exact match and 1 accepts anything, so 0.3 forgives small typos.
  // `ignoreLocation` finds the text anywhere in a label, not just near its start.
  const index = useMemo(() => new Fuse(options, {keys: ['label'], threshold: 0.3, ignoreLocation: true}), [options]);
  return useMemo(() => {
    // Without a search text, the options keep the order of the caller.
    if (!text) return options;
    const found = index.search(text).map(({item}) => item);
    // Sorts by label in the client's language instead of by relevance. `map` has made a new array,
    // so sorting in place leaves `options` untouched.
    return found.sort((one, other) => one.label.localeCompare(other.label, locale));
  }, [index, locale, options, text]);
}

/**
 * The empty stack on the right balances the back button and keeps the title near the middle.
 */
function Header({title, onBack}: {title: string; onBack: () => void}) {
  const {top} = useSafeAreaInsets();
  return (
    // On iOS, modals are sheets below the status bar.
    <XStack pt={IS_IOS ? 0 : top} px="$8" minHeight={56} ai="center" jc="space-between">
      <IconButton icon="ChevronLeftIcon" onPress={onBack} {...getAccessibilityProps('button', 'back')} />
      <Text variant="headline" accessibilityRole="header" numberOfLines={1} fs={1}>
        {title}
      </Text>
      <Stack w={40} />
    </XStack>
  );
}

interface OptionRowProps {
  id: string;
  label: string;
  isSelected: boolean;
  /**
   * Receives the id, so all rows can share one handler.
   */
  onPress: (id: string) => void;
}

/**
 * Screen readers get a checkbox with its label and state, because the tick and the background are
 * only visual cues.
 */
function OptionRow({id, label, isSelected, onPress}: OptionRowProps) {
  return (
    <XStack
      h={42}
      px="$16"
      gap="$8"
      ai="center"
      jc="space-between"
      bg={isSelected ? '$surfaceSecondary' : undefined}
      role="checkbox"
      aria-checked={isSelected}
      aria-label={label}
      onPress={() => onPress(id)}
    >
      <Text numberOfLines={1} fs={1}>
        {label}
      </Text>
      {isSelected && <Icon name="DoneIcon" size="$20" />}
    </XStack>
  );
}
