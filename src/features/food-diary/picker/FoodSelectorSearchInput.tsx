import {useEffect, useState} from 'react';
import {Keyboard} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {SearchInput} from '@/ui';

const SEARCH_DEBOUNCE_MS = 500;

interface FoodSelectorSearchInputProps {
  isSearching: boolean;
  onOpen: () => void;
  onClose: () => void;
  /** The field is focused, so the keyboard is open. */
  isTyping: boolean;
  onTypingChange: (isTyping: boolean) => void;
  /** Called for the first letter. */
  onSearchStarted?: () => void;
  /** Called with the text when the user pauses. */
  onQueryChange: (query: string) => void;
}

/** Keeps the text in its own state, so typing doesn't re-render the lists. */
export function FoodSelectorSearchInput({
  isSearching,
  onOpen,
  onClose,
  isTyping,
  onTypingChange,
  onSearchStarted,
  onQueryChange,
}: FoodSelectorSearchInputProps) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const [text, setText] = useState('');
  const reportQuery = useLatestCallback(onQueryChange);

  useEffect(() => {
    const timer = setTimeout(reportQuery, SEARCH_DEBOUNCE_MS, text);
    return () => clearTimeout(timer);
  }, [text, reportQuery]);

  useEffect(() => {
    if (!isTyping) return;
    // On Android, the back button closes the keyboard but leaves the field focused.
    const subscription = Keyboard.addListener('keyboardDidHide', Keyboard.dismiss);
    return () => subscription.remove();
  }, [isTyping]);

  const change = (changed: string) => {
    if (changed.trim() && !text.trim()) onSearchStarted?.();
    if (changed) onOpen();
    setText(changed);
  };
  const cancel = () => {
    Keyboard.dismiss();
    setText('');
    onQueryChange('');
    onClose();
  };

  return (
    <SearchInput
      value={text}
      onChangeText={change}
      placeholder={t('search_food_or_meal')}
      autoCorrect={false}
      showCancel={isSearching}
      onCancel={cancel}
      // Not on focus, because the Tab key also passes through this field on its way to elements that a search hides.
      onPressIn={onOpen}
      onFocus={() => onTypingChange(true)}
      onBlur={() => onTypingChange(false)}
    />
  );
}
