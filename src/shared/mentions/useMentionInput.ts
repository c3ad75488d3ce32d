import {type Ref, useLayoutEffect, useMemo, useRef, useState} from 'react';
import type {TextInputSelectionChangeEvent} from 'react-native';

import type {InputProps} from '@/ui/inputs/Input';

import {editMarkup, findKeyword, insertMention, toFieldParts} from './editing';
import type {Mention} from './markup';

type Field = NonNullable<InputProps['ref']> extends Ref<infer Element> ? Element : never;

interface MentionInput {
  /** The stored markup. */
  value: string;
  onChange: (value: string) => void;
  /** Stores mentions in the format of a coach's notes, "{@}[name](id)". */
  hasBraces?: boolean;
}

/**
 * Adds mentions to a text field. Pass `inputProps` to `Input` or `MessageInput`. While `keyword` is defined, suggest
 * matching people and call `selectMention` with the chosen one.
 */
export function useMentionInput({value, onChange, hasBraces = false}: MentionInput) {
  const field = useRef<Field>(null);
  const parts = useMemo(() => toFieldParts(value), [value]);
  const text = parts.map(part => part.text).join('');
  const [caret, setCaret] = useState(text.length);

  const pendingCaret = useRef<number>(undefined);
  useLayoutEffect(() => {
    const position = pendingCaret.current;
    pendingCaret.current = undefined;
    // Browsers move the caret to the end when the value changes from code. Phones keep it in the right place.
    const element = field.current as Partial<HTMLTextAreaElement> | null;
    if (position !== undefined) element?.setSelectionRange?.(position, position);
  }, [value]);

  const change = (next: string) => {
    const edited = editMarkup(value, next, caret);
    setCaret(edited.caret);
    onChange(edited.markup);
  };
  const selectMention = (mention: Mention) => {
    const edited = insertMention(value, caret, mention, hasBraces);
    pendingCaret.current = edited.caret;
    setCaret(edited.caret);
    onChange(edited.markup);
    field.current?.focus();
  };

  return {
    /** The text typed after an "@". Undefined if no mention is being typed. */
    keyword: useMemo(() => findKeyword(value, caret), [value, caret]),
    selectMention,
    inputProps: {
      ref: field,
      value: text,
      parts,
      onChangeText: change,
      onSelectionChange: ({nativeEvent}: TextInputSelectionChangeEvent) => setCaret(nativeEvent.selection.end),
    },
  };
}
