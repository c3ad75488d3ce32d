/*
 * Checks which files the clean-up functions of localFiles delete, against an in-memory file
 * system. The mock keeps one map from URI to modification time, and a file exists as long as it
 * has an entry there. Each test starts from the same four files and compares the remaining keys in
 * insertion order.
 */
import {localFiles} from './localFiles';

/**
 * Jest hoists the mock call above the imports and lets its factory use only outside variables
 * whose names start with "mock". The factory touches the map only inside members, after it has
 * been initialised.
 */
const mockTimes = new Map<string, number>();
jest.mock('expo-file-system', () => {
  class MockFile {
    uri: string;
    constructor(address: string) {
      this.uri = address;
    }
    get exists() {
      return mockTimes.has(this.uri);
    }
    get modificationTime() {
      return mockTimes.get(this.uri);
    }
    delete() {
      mockTimes.delete(this.uri);
    }
  }
  class MockDirectory {
    uri: string;
    constructor(parent: {uri: string}, name: string) {
      this.uri = `${parent.uri}${name}/`;
    }
    get exists() {
      return this.list().length > 0;
    }
    list = () => [...mockTimes.keys()].filter(one => one.startsWith(this.uri)).map(one => new MockFile(one));
  }
  return {File: MockFile, Directory: MockDirectory, Paths: {cache: {uri: 'file:///app/cache/'}}};
});

const original = 'file:///storage/DCIM/squat.mp4';
const old = 'file:///app/cache/ImagePicker/old.mp4';
const recent = 'file:///app/cache/ImagePicker/recent.mp4';
const unrelated = 'file:///app/cache/http/old';

beforeEach(() => {
  mockTimes.clear();
  for (const uri of [original, old, unrelated]) mockTimes.set(uri, 1000);
  mockTimes.set(recent, 3000);
});

it('removeCopy deletes copies in the app’s cache, but no original files', () => {
  // The last URI has no entry, so removing a copy that is already gone must not throw.
  for (const uri of [original, old, 'file:///app/cache/ImagePicker/gone.mp4']) localFiles.removeCopy(uri);
  expect([...mockTimes.keys()]).toEqual([original, unrelated, recent]);
});

it('removeCopiesBefore deletes only old copies of selected media', () => {
  // The limit lies between the two times, 1000 and 3000. The unrelated file is as old as the
  // deleted one but lies in another folder of the cache.
  localFiles.removeCopiesBefore(2000);
  expect([...mockTimes.keys()]).toEqual([original, unrelated, recent]);
});
