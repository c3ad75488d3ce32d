import {useEffect, useState} from 'react';
import {Keyboard} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {SearchInput} from '@/ui';

/** The server is asked when the user pauses. */
const PAUSE_MS = 500;

interface FoodSelectorSearchInputProps {
  isSearching: boolean;
  onOpen: () => void;
  onClose: () => void;
  /** The field has the focus, and so the keyboard is up. */
  isTyping: boolean;
  onTypingChange: (isTyping: boolean) => void;
  /** The first letter was typed. */
  onSearchStarted?: () => void;
  /** The text, whenever the user pauses. */
  onQueryChange: (query: string) => void;
}

/** Keeps the text to itself while it is typed: nothing else is drawn for a letter. */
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
    const timer = setTimeout(reportQuery, PAUSE_MS, text);
    return () => clearTimeout(timer);
  }, [text, reportQuery]);

  useEffect(() => {
    if (!isTyping) return;
    // Android's back button takes the keyboard away and leaves the focus.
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
      // Not with the focus: the Tab key only passes here, on its way to what a search takes away.
      onPressIn={onOpen}
      onFocus={() => onTypingChange(true)}
      onBlur={() => onTypingChange(false)}
    />
  );
}
