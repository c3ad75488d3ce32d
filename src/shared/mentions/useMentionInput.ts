import {type Ref, useLayoutEffect, useMemo, useRef, useState} from 'react';
import type {TextInputSelectionChangeEvent} from 'react-native';

import type {InputProps} from '@/ui/inputs/Input';

import {editMarkup, findKeyword, insertMention, toFieldParts} from './editing';
import type {Mention} from './markup';

type Field = NonNullable<InputProps['ref']> extends Ref<infer Element> ? Element : never;

interface MentionInput {
  /** The text as it is stored, with its mentions. */
  value: string;
  onChange: (value: string) => void;
  /** Writes mentions as a coach's notes have them. */
  hasBraces?: boolean;
}

/**
 * Lets people be mentioned in a text field, which shows their names alone: give `inputProps` to the kit's `Input` or
 * `MessageInput`. While `keyword` is there, offer the people whose names hold it, and call `selectMention` with the chosen one.
 */
export function useMentionInput({value, onChange, hasBraces = false}: MentionInput) {
  const field = useRef<Field>(null);
  const parts = useMemo(() => toFieldParts(value), [value]);
  const text = parts.map(part => part.text).join('');
  const [caret, setCaret] = useState(text.length);

  const wantedCaret = useRef<number>(undefined);
  useLayoutEffect(() => {
    const position = wantedCaret.current;
    wantedCaret.current = undefined;
    // A browser puts the caret at the end of a text that didn't come from the keyboard. A phone leaves as much behind it as
    // before, which is the right place, and would move it before the new text is there.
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
    wantedCaret.current = edited.caret;
    setCaret(edited.caret);
    onChange(edited.markup);
    field.current?.focus();
  };

  return {
    /** What is typed after an "@"; undefined while nobody is being mentioned. */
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
