import {useSyncExternalStore} from 'react';
import type {ZodType} from 'zod';

import {keyValueStore} from '@/platform/keyValueStore';

export interface StoredRecord<Value> {
  /** Returns the same object until the record changes. Don't mutate it. */
  read: () => Value;
  /** Returns false if the device's storage is full. The value is then lost when the app closes. */
  write: (value: Value) => boolean;
  /** Updates the value that is currently stored, even if the caller rendered with an older one. */
  change: (getNext: (value: Value) => Value) => boolean;
  remove: () => void;
  /** Returns a function that unsubscribes. */
  onChange: (listener: () => void) => () => void;
}

interface Format<Value> {
  /** Throws if the stored value is invalid. */
  fromJson: (stored: unknown) => Value;
  toJson: (value: Value) => unknown;
  fallback: Value;
}

export function openRecord<Value>(key: string, {fromJson, toJson, fallback}: Format<Value>): StoredRecord<Value> {
  let cached: {text: string | null; value: Value} = {text: null, value: fallback};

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
    if (text !== cached.text) cached = {text, value: parse(text)};
    return cached.value;
  };
  const write = (value: Value) => keyValueStore.set(key, JSON.stringify(toJson(value)));
  return {
    read,
    write,
    change: getNext => write(getNext(read())),
    remove: () => keyValueStore.remove(key),
    onChange: listener =>
      keyValueStore.onChange(changed => {
        if (changed === key) listener();
      }),
  };
}

/**
 * A value that is stored on the device as JSON, for all accounts. Reads as `fallback` if nothing valid is stored. Use
 * `userRecord` for data that belongs to a user.
 */
export const storedRecord = <Value>(key: string, schema: ZodType<Value>, fallback: NoInfer<Value>) =>
  openRecord<Value>(key, {fromJson: stored => schema.parse(stored), toJson: value => value, fallback});

/** Like `useState`, but stored: `const [draft, setDraft] = useStoredRecord(chatDraft(conversationId))`. */
export function useStoredRecord<Value>(record: StoredRecord<Value>) {
  const value = useSyncExternalStore(record.onChange, record.read, record.read);
  return [value, record.write] as const;
}
