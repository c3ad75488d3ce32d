/*
 * Runs the save hooks inside a navigation stack, because the result depends on which screens are
 * mounted and focused. `Start` opens `Form`, which saves through `useSaveAndClose` with the shared
 * `send`, `isApplied` and `draft`; these are reset before each test. Tests set the answers, press
 * “Save”, then look at the number of sends, the toasts and whether the form is still open. Those
 * about leaving hold a request open through `response` and settle it after navigating. Where
 * closing plays no part, small local components call `useSave` directly.
 */
import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent} from '@testing-library/react-native';
import {useEffect, useState} from 'react';

import {resetAppConfig} from '@/core/login/resetAppConfig';
import {navigationRef} from '@/core/navigation';
import {crashReports} from '@/platform/crashReports';
import {Button, Text} from '@/ui';
import {createStack, getOpenRoutes, openRoute} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';

import {useCloseWhenDone, useSave, useSaveAndClose} from './useSave';

const Stack = createStack();

const send = jest.fn<Promise<unknown>, []>();
const isApplied = jest.fn<Promise<boolean>, []>();
const lostResponse = new TypeError('Network request failed');
const refusal = new Error('Too heavy');

let draft = '';

function Form() {
  // This draft has no `key`, so `getFormKey` builds the lock key from `module` and an empty item
  // key. A form that is opened again gets the same key, and so shares the pending save of the
  // earlier one.
  const {isSaving, save} = useSaveAndClose({
    module: 'test',
    draft: {read: () => draft, clear: () => (draft = '')},
    canDraftChange: true,
  });
  return <Button text="Save" loading={isSaving} onPress={() => void save(send, {isApplied})} />;
}

function Start() {
  const navigation = useNavigation<{navigate: (name: string) => void}>();
  return <Text onPress={() => navigation.navigate('Form')}>Open</Text>;
}

const Screens = () => (
  <Stack.Navigator>
    <Stack.Screen name="Start" component={Start} />
    <Stack.Screen name="Form" component={Form} />
    <Stack.Screen name="Other" component={() => <Text>Other screen</Text>} />
  </Stack.Navigator>
);

const openForm = async () => {
  await renderScreen(Screens);
  await userEvent.press(await screen.findByText('Open'));
};
const press = () => userEvent.press(screen.getByRole('button', {name: 'Save'}));
const isOpen = () => screen.queryByText('Save') !== null;

beforeEach(() => {
  draft = '';
  // `mockReset` also drops `Once` answers that a test didn't use up, which would otherwise leak
  // into the next one.
  send.mockReset().mockResolvedValue(undefined);
  isApplied.mockReset().mockResolvedValue(false);
});

it('sends once if “Save” is tapped twice', async () => {
  await openForm();
  const button = screen.getByRole('button', {name: 'Save'});
  // The second tap comes before the re-render.
  await act(async () => {
    // `isSaving` is still false for both presses, so the button can't stop the second one. `save`
    // has to find the id in the `pending` atom itself.
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(send).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
});

it('keeps the form open after an error, and sends again on the next tap', async () => {
  send.mockRejectedValueOnce(refusal);
  await openForm();
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  // After this error the outcome counts as known, so the server isn't asked whether the change
  // arrived.
  expect(isApplied).not.toHaveBeenCalled();
  await press();
  expect(send).toHaveBeenCalledTimes(2);
  expect(isOpen()).toBe(false);
});

it('counts as saved if the server has applied the change, even if the response was lost', async () => {
  send.mockRejectedValue(lostResponse);
  isApplied.mockResolvedValue(true);
  await openForm();
  await press();
  expect(isOpen()).toBe(false);
  expect(screen.queryByText('An error occurred')).toBeNull();
});

it('checks whether an earlier attempt was applied before sending again', async () => {
  send.mockRejectedValueOnce(lostResponse);
  // The check fails once too, so the first press ends without a known result and its attempt is
  // kept. The second press asks again before sending and gets true: two presses, one send.
  isApplied.mockRejectedValueOnce(lostResponse).mockResolvedValue(true);
  await openForm();
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  await press();
  expect(send).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
});

it('closes one screen if the user goes back just as the save ends', async () => {
  function SavedForm() {
    const [isSaved, setIsSaved] = useState(false);
    useCloseWhenDone(isSaved);
    useEffect(() => {
      // Runs after the effect of `useCloseWhenDone`, which has only queued `leave`. When that
      // microtask runs, the form has lost the focus, so `leave` does nothing.
      if (isSaved) navigationRef.goBack();
    }, [isSaved]);
    return <Button text="Save" onPress={() => setIsSaved(true)} />;
  }
  await renderScreen(() => (
    <Stack.Navigator>
      <Stack.Screen name="Start" component={Start} />
      <Stack.Screen name="Other" component={() => <Text>Other screen</Text>} />
      <Stack.Screen name="Form" component={SavedForm} />
    </Stack.Navigator>
  ));
  // `Other` lies between the two screens to make a second `goBack` visible: it would leave only
  // `Start`.
  openRoute('Other');
  openRoute('Form');
  await press();
  expect(getOpenRoutes()).toEqual(['Start', 'Other']);
});

describe('when the user leaves the form during the save', () => {
  // Lets a test end the first request after it has navigated. Later sends resolve at once, through
  // the default from the outer `beforeEach`.
  let response: {arrive: () => void; fail: (error: Error) => void};
  beforeEach(() =>
    send.mockReturnValueOnce(
      new Promise<void>((resolve, reject) => {
        response = {arrive: resolve, fail: reject};
      }),
    ),
  );

  it('closes the form only when it is focused again', async () => {
    await openForm();
    await press();
    act(() => navigationRef.navigate('Other' as never));
    // The form is saved but not focused, so it must wait. Going back now would close `Other`
    // instead.
    await act(async () => response.arrive());
    expect(await screen.findByText('Other screen')).toBeVisible();
    // The focus returns to a form that is already done, so this one step back leads past it to
    // `Start`.
    act(() => navigationRef.goBack());
    expect(await screen.findByText('Open')).toBeVisible();
    expect(isOpen()).toBe(false);
  });

  it('stays on the screen that the user has opened', async () => {
    await openForm();
    await press();
    act(() => navigationRef.goBack());
    act(() => navigationRef.navigate('Other' as never));
    await act(async () => response.arrive());
    expect(await screen.findByText('Other screen')).toBeVisible();
  });

  it('offers “Try again” if the save fails', async () => {
    await openForm();
    await press();
    act(() => navigationRef.goBack());
    // No mounted screen shows the item any more, so `save` offers the retry itself, although
    // `Form` passes no `onTryAgain`. Its promise stays open until the button is pressed or 15
    // seconds have passed.
    await act(async () => response.fail(refusal));
    expect(await screen.findByText('An error occurred')).toBeVisible();
    await userEvent.press(screen.getByText('Try again'));
    expect(send).toHaveBeenCalledTimes(2);
    expect(screen.queryByText('An error occurred')).toBeNull();
  });

  describe('and reopens it', () => {
    const reopen = async () => {
      await openForm();
      await press();
      act(() => navigationRef.goBack());
      await userEvent.press(await screen.findByText('Open'));
      // Still saving, so this does nothing.
      await press();
      expect(send).toHaveBeenCalledTimes(1);
    };

    it('closes the form on success', async () => {
      await reopen();
      // The press came from the first form, which is unmounted. The second one closes because
      // `save` finishes the matching forms in `openForms`.
      await act(async () => response.arrive());
      expect(isOpen()).toBe(false);
      await userEvent.press(screen.getByText('Open'));
      // A newly mounted form has an empty `done` set, so `once` doesn't block this save.
      await press();
      expect(send).toHaveBeenCalledTimes(2);
    });

    it('enables “Save” again after an error', async () => {
      await reopen();
      await act(async () => response.fail(refusal));
      expect(await screen.findByText('An error occurred')).toBeVisible();
      await press();
      expect(send).toHaveBeenCalledTimes(2);
      expect(isOpen()).toBe(false);
    });

    it('keeps the form open if the draft has changed since', async () => {
      draft = 'one set';
      await openForm();
      await press();
      act(() => navigationRef.goBack());
      // The save has noted “one set” at its start. When the response arrives, the draft reads “two
      // sets”, so it is neither cleared nor is the form finished.
      draft = 'two sets';
      await userEvent.press(await screen.findByText('Open'));
      await act(async () => response.arrive());
      expect(isOpen()).toBe(true);
      await press();
      // As the form wasn't finished, its id isn't in `done` and `once` lets the second save
      // through. This time the draft is unchanged at the end, so it is cleared.
      expect(send).toHaveBeenCalledTimes(2);
      expect(isOpen()).toBe(false);
      expect(draft).toBe('');
    });
  });

  it('clears only the draft that was saved when the screen has switched to another person', async () => {
    const drafts: Record<string, string> = {anna: 'Hello Anna', ben: 'Hello Ben'};
    function Chat() {
      const [person, setPerson] = useState('anna');
      // Bound to the person of this render. A save keeps the draft object it started with, even
      // after the screen has moved on to `ben`.
      const draft = {read: () => drafts[person], clear: () => (drafts[person] = '')};
      const {isSaving, save} = useSave({module: 'test', itemKey: person, draft, canDraftChange: true});
      return (
        <>
          <Button text={`Send to ${person}`} loading={isSaving} onPress={() => void save(send)} />
          <Button text="Next" onPress={() => setPerson('ben')} />
        </>
      );
    }
    await renderScreen(Chat);
    await userEvent.press(await screen.findByRole('button', {name: 'Send to anna'}));
    await userEvent.press(screen.getByRole('button', {name: 'Next'}));
    drafts.anna = 'Hello again';
    await userEvent.press(screen.getByRole('button', {name: 'Send to ben'}));
    expect(drafts).toEqual({anna: 'Hello again', ben: ''});
    // Anna's save began with “Hello Anna” but now reads “Hello again”, so her draft stays. The
    // screen shows `ben`, so it isn't finished for `anna` either.
    await act(async () => response.arrive());
    expect(drafts).toEqual({anna: 'Hello again', ben: ''});
  });
});

// Only an explicit `success: false` is an error. A null or a plain `false` still closes the form.
it.each([
  [{done: {success: false}}, true],
  [{done: {success: null}}, false],
  [{done: false}, false],
  [{done: null}, false],
])('treats the response %j as an error: %s', async (data, isError) => {
  send.mockResolvedValueOnce({data});
  await openForm();
  await press();
  expect(screen.queryAllByText('An error occurred')).toHaveLength(isError ? 1 : 0);
  expect(isOpen()).toBe(isError);
});

it('can save again after reading the draft has failed', async () => {
  // Throws on the first call only. `save` reads the draft inside its `try`, so the error becomes a
  // toast and `finally` releases the lock; otherwise the second press would be ignored.
  const read = jest.fn().mockImplementationOnce(() => {
    throw new Error('The storage is full');
  });
  function Note() {
    const {isSaving, save} = useSave({module: 'test', draft: {read, clear: jest.fn()}, canDraftChange: true});
    return <Button text="Save" loading={isSaving} onPress={() => void save(send)} />;
  }
  await renderScreen(Note);
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  await press();
  // The first press failed before it reached `send`, so the single call belongs to the second.
  expect(send).toHaveBeenCalledTimes(1);
});

it('counts as saved if `onSaved` throws', async () => {
  const outcomes: boolean[] = [];
  function Note() {
    const {save} = useSave({module: 'test'});
    const fail = () => {
      throw new Error('No such list');
    };
    return <Button text="Save" onPress={() => void save(send, {onSaved: fail}).then(one => outcomes.push(one))} />;
  }
  await renderScreen(Note);
  await press();
  // `onSaved` runs in a `try` of its own. If its error counted as a failed save, a retry could
  // send data that is already stored.
  expect(outcomes).toEqual([true]);
  expect(screen.queryByText('An error occurred')).toBeNull();
});

describe('after logout', () => {
  let fail: (error: Error) => void;
  const onSaved = jest.fn();
  function Note() {
    const {save} = useSave({module: 'test'});
    // On an open screen the toast has a “Try again” button only if `onTryAgain` is given, and the
    // last test looks for that button.
    return <Button text="Save" onPress={() => void save(send, {onSaved, onTryAgain: () => void send()})} />;
  }

  it('neither shows nor reports the error of a pending save', async () => {
    const report = jest.spyOn(crashReports, 'captureException');
    send.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
    await renderScreen(Note);
    await press();
    // Has to come before `fail`: `save` checks whether the login has ended when the request fails,
    // and then returns before reporting.
    await act(async () => resetAppConfig());
    await act(async () => fail(refusal));
    expect(screen.queryByText('An error occurred')).toBeNull();
    expect(report).not.toHaveBeenCalled();
  });

  it('hides the “Try again” of an earlier error', async () => {
    send.mockRejectedValueOnce(refusal);
    await renderScreen(Note);
    await press();
    expect(await screen.findByText('Try again')).toBeVisible();
    // The toast is already visible, so the check in `save` can't hold it back. It has to be hidden
    // afterwards.
    await act(async () => resetAppConfig());
    expect(screen.queryByText('Try again')).toBeNull();
  });
});
