import {hoursToMilliseconds} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';
import {parseStoredJson} from '@/shared/workouts/parseStoredJson';

interface Entry<Value> {
  val: Value;
  lastUpdatedAt: number;
}

interface PersistentObjectOptions {
  key: string;
  /** In milliseconds. `throttle` writes only after changes. */
  autoSaveMode?: 'none' | 'immediate' | {interval: number} | {throttle: number};
  /** Older entries are deleted on creation. */
  autoDiscardAfterInHours?: number;
}

/**
 * A map that is stored under one key. Entries are identified by the JSON of their key object, so its field order
 * matters.
 */
export class PersistentObject<Key extends object, Value> {
  private readonly key: string;
  private readonly autoSaveMode: NonNullable<PersistentObjectOptions['autoSaveMode']>;
  private entries: Partial<Record<string, Entry<Value>>>;
  private interval?: ReturnType<typeof setInterval>;
  private pendingSave?: ReturnType<typeof setTimeout>;
  private isCleared = false;

  constructor({key, autoSaveMode = 'none', autoDiscardAfterInHours}: PersistentObjectOptions) {
    this.key = key;
    this.autoSaveMode = autoSaveMode;
    this.entries = parseStoredJson<typeof this.entries>(keyValueStore.get(key)) ?? {};
    if (autoDiscardAfterInHours) {
      const oldest = Date.now() - hoursToMilliseconds(autoDiscardAfterInHours);
      this.entries = Object.fromEntries(
        Object.entries(this.entries).filter(([, entry]) => entry && entry.lastUpdatedAt >= oldest),
      );
    }
    if (typeof autoSaveMode === 'object' && 'interval' in autoSaveMode) {
      this.interval = setInterval(() => this.save(), autoSaveMode.interval);
    }
  }

  set(key: Key, val: Value) {
    this.entries[JSON.stringify(key)] = {val, lastUpdatedAt: Date.now()};
    this.saveDependingOnMode();
  }

  get(key: Key) {
    return this.entries[JSON.stringify(key)]?.val;
  }

  save() {
    if (!this.isCleared) keyValueStore.set(this.key, JSON.stringify(this.entries));
  }

  saveDependingOnMode() {
    if (this.autoSaveMode === 'immediate') this.save();
    if (typeof this.autoSaveMode !== 'object' || !('throttle' in this.autoSaveMode)) return;
    this.pendingSave ??= setTimeout(() => {
      this.pendingSave = undefined;
      this.save();
    }, this.autoSaveMode.throttle);
  }

  /** Ignores later writes, too: a video still reports its position while its screen unmounts. */
  clearAll() {
    this.isCleared = true;
    clearInterval(this.interval);
    clearTimeout(this.pendingSave);
    this.entries = {};
    keyValueStore.remove(this.key);
  }
}
