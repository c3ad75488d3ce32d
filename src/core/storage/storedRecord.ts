import {useSyncExternalStore} from 'react';
import type {ZodType} from 'zod';

import {keyValueStore} from '@/platform/keyValueStore';

export interface StoredRecord<Value> {
  /** The same object until the record changes, so never change it in place. */
  read: () => Value;
  /** Returns false if the phone's storage is full: the value then lasts until the app closes. */
  write: (value: Value) => boolean;
  /** Works on what is stored now, however old the caller is. */
  change: (change: (value: Value) => Value) => boolean;
  remove: () => void;
  /** Hears of every change, wherever it was made. Gives the operation that ends it. */
  onChange: (listener: () => void) => () => void;
}

interface Format<Value> {
  /** Throws at what it doesn't know. */
  fromJson: (stored: unknown) => Value;
  toJson: (value: Value) => unknown;
  fallback: Value;
}

export function openRecord<Value>(key: string, {fromJson, toJson, fallback}: Format<Value>): StoredRecord<Value> {
  let known: {text: string | null; value: Value} = {text: null, value: fallback};

  const parse = (text: string | null) => {
    if (text === null) return fallback;
    try {
      return fromJson(JSON.parse(text));
    } catch {
      return fallback;
    }
  };
  const read = () => {
    const text = keyValueStore.get(key);
    if (text !== known.text) known = {text, value: parse(text)};
    return known.value;
  };
  const write = (value: Value) => keyValueStore.set(key, JSON.stringify(toJson(value)));
  return {
    read,
    write,
    change: change => write(change(read())),
    remove: () => keyValueStore.remove(key),
    onChange: listener =>
      keyValueStore.onChange(changed => {
        if (changed === key) listener();
      }),
  };
}

/**
 * A record that the phone keeps as JSON, whoever is signed in. Where there is none, or none that fits the schema, it reads as
 * the fallback. What belongs to a person is an `userRecord`.
 */
export const storedRecord = <Value>(key: string, schema: ZodType<Value>, fallback: NoInfer<Value>) =>
  openRecord<Value>(key, {fromJson: stored => schema.parse(stored), toJson: value => value, fallback});

/** Shows a record and stays in step with it: `const [draft, setDraft] = useStoredRecord(chatDraft(conversationId))`. */
export function useStoredRecord<Value>(record: StoredRecord<Value>) {
  const value = useSyncExternalStore(record.onChange, record.read, record.read);
  return [value, record.write] as const;
}
