/*
 * Checks the keys that identify documents, and the provider that keeps read marks and workout
 * reset notices in `keyValueStore`. Mounting the provider a second time stands for a restart of
 * the app, because it loads its state from the store when it mounts.
 */
import {act, renderHook, waitFor} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';
import {nativeAlert} from '@/platform/nativeAlert';

import {createDocumentKey, StorageContextManager, useStorageContext} from './StorageContext';

jest.mock('@/platform/nativeAlert', () => ({nativeAlert: jest.fn()}));

const renderStorage = () => renderHook(() => useStorageContext(), {wrapper: StorageContextManager}).result;

describe('createDocumentKey', () => {
  const createdAt = '2026-03-01T10:00:00.000Z';
  it.each([
    ['a plan by its published version', {id: 'a', createdAt, latestUniquePlanVersionId: 'v1'}, 'DOCUMENTS:v1'],
    ['other documents by id and creation time', {id: 'a', createdAt: new Date(createdAt)}, `DOCUMENTS:a${createdAt}`],
    ['a document without a time by the epoch', {id: 'a', createdAt: null}, 'DOCUMENTS:a1970-01-01T00:00:00.000Z'],
    ['a document with an invalid time by its id', {id: 'a', createdAt: 'soon'}, 'DOCUMENTS:a'],
  ])('knows %s', (_case, document, key) => expect(createDocumentKey(document)).toBe(key));
});

describe('StorageContext', () => {
  // The store outlives each test, and a leftover key would be loaded by the next provider.
  beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

  it('documents stay marked as read after a restart', () => {
    const document = {id: 'file', createdAt: null};
    const first = renderStorage();
    expect(first.current.getHasUnreadDocuments([])).toBe(false);
    expect(first.current.getHasUnreadDocuments([document])).toBe(true);
    // `act` applies the state update, after which `first.current` holds the new context value. The
    // old one would still report the document as unread.
    act(() => first.current.markDocumentAsRead(createDocumentKey(document)));
    expect(first.current.getHasUnreadDocuments([document])).toBe(false);

    // A key without the documents prefix must not be loaded as a read document, hence the length
    // of 1 below.
    keyValueStore.set('region', 'US');
    const second = renderStorage();
    expect(second.current.getDocumentReadStatus(createDocumentKey(document))).toBe(true);
    expect(second.current.readDocumentKeys).toHaveLength(1);
  });

  it('shows an alert when the device’s storage is full', async () => {
    renderStorage();
    // Lets pending promises settle, so that an alert would have appeared by now.
    await act(async () => undefined);
    expect(nativeAlert).not.toHaveBeenCalled();
    // Must be replaced before rendering, because the provider reads `full` in its mount effect.
    const full = jest.replaceProperty(keyValueStore, 'full', Promise.resolve());
    renderStorage();
    await waitFor(() => expect(nativeAlert).toHaveBeenCalledWith('Your phone’s storage is full', expect.anything()));
    full.restore();
  });

  it('keeps the notice about reset workout values until the user closes it', () => {
    // Both marks go through the same context value, without a render in between. Neither may
    // overwrite the other.
    const {current: first} = renderStorage();
    act(() => {
      first.markWorkoutVersionTrackingAsReset('v1');
      first.markWorkoutVersionTrackingAsReset('v2');
    });
    const storage = renderStorage();
    act(() => storage.current.removeResetWorkoutTrackingKey('v1'));
    expect(['v1', 'v2'].map(storage.current.getWorkoutTrackingResetStatus)).toEqual([false, true]);
    // Closing the notice for v1 also deletes its key, or it would come back after the next
    // restart.
    expect(keyValueStore.keys()).toEqual(['RESETWORKOUTTRACKING:v2']);
  });
});
