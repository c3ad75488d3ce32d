import {hoursToMilliseconds} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';
import {parseStored} from '@/shared/workouts/parseStored';

interface Entry<Value> {
  val: Value;
  lastUpdatedAt: number;
}

interface PersistentObjectOptions {
  key: string;
  /** Milliseconds between two writes; with `throttle` only while something changes. */
  autoSaveMode?: 'none' | 'immediate' | {interval: number} | {throttle: number};
  /** Older entries are forgotten when the object is made. */
  autoDiscardAfterInHours?: number;
}

/** A map under one key of the key-value store. A key object names its entry by its JSON text, field order included. */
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
    this.entries = parseStored<typeof this.entries>(keyValueStore.get(key)) ?? {};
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

  /** For good: what a video still reports while its screen goes away is no longer stored. */
  clearAll() {
    this.isCleared = true;
    clearInterval(this.interval);
    clearTimeout(this.pendingSave);
    this.entries = {};
    keyValueStore.remove(this.key);
  }
}
