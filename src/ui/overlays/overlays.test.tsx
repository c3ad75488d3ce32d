/*
 * Renders the real UI providers and checks what toasts, dialogs, action sheets, the backdrop, the
 * bottom sheet and the overlay stack leave on the screen. Overlays are opened by calls such as
 * `Toast.show` once the providers are mounted, or by props in the case of the bottom sheet and the
 * overlay layer. The clock is fake, and `settle` moves it on, so a test can stop halfway through a
 * timeout or a closing animation. State changes run inside `act`, so that the screen is up to date
 * before the next expectation.
 */
import {act, fireEvent, render, screen, within} from '@testing-library/react-native';
import type {ReactNode} from 'react';
import {AccessibilityInfo, AppState, type AppStateStatus, Modal} from 'react-native';
import {GestureDetector, type PanGesture, State} from 'react-native-gesture-handler';
import {fireGestureHandler} from 'react-native-gesture-handler/jest-utils';

import {press} from '@testing/press';

import {UIProviders} from '../gallery/UIProviders';
import {Text} from '../text/Text';
import {ActionSheet} from './ActionSheet';
import {AnimatedBackdrop} from './AnimatedBackdrop';
import {BottomSheet} from './BottomSheet';
import {Dialog} from './Dialog';
import {OverlayLayer} from './OverlayLayer';
import {overlayStack} from './overlayStack';
import {Toast} from './Toast';

/**
 * Needs no content for overlays that are opened by a call, but the call has to come after this
 * render.
 */
const renderWithProviders = (content?: ReactNode) => render(<UIProviders>{content}</UIProviders>);
/**
 * The default of a second is meant to outlast the animations, such as the 200 ms fade. Tests pass
 * a shorter time to act in the middle of one.
 */
const settle = (time = 1000) => act(() => jest.advanceTimersByTime(time));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('Toast', () => {
  it('hides each toast after its own duration', () => {
    renderWithProviders();
    act(() => {
      Toast.show({title: 'Saved'});
      Toast.show({title: 'Sent', duration: 1500});
    });
    // 1600 ms is just past the 1500 ms of "Sent", while "Saved" runs on its longer default and is
    // gone by 5100 ms.
    settle(1600);
    expect(screen.queryByText('Sent')).toBeNull();
    expect(screen.getByText('Saved')).toBeOnTheScreen();
    settle(3500);
    expect(screen.queryByText('Saved')).toBeNull();
  });

  it('doesn’t time out while the app is in the background', () => {
    // The spy has to be in place before rendering, or the listeners that are added on mount would
    // not be recorded.
    const listen = jest.spyOn(AppState, 'addEventListener');
    renderWithProviders();
    // Plays the system: it hands the state to each recorded `change` listener and skips listeners
    // for other events.
    const setAppState = (state: AppStateStatus) =>
      act(() => listen.mock.calls.forEach(([type, listener]) => type === 'change' && listener(state)));
    act(() => void Toast.show({title: 'Sent'}));
    setAppState('background');
    act(() => void Toast.show({title: 'Not sent'}));
    // A minute is far longer than either toast lasts, so both survive only if background time
    // doesn't count, whether a toast was shown before the switch or after it.
    settle(60_000);
    setAppState('active');
    settle(4000);
    expect(screen.getByText('Sent')).toBeOnTheScreen();
    expect(screen.getByText('Not sent')).toBeOnTheScreen();
    // "Not sent" is still there 4000 ms after the return and gone at 5100 ms, so it gets its full
    // time once the app is active.
    settle(1100);
    expect(screen.queryByText('Not sent')).toBeNull();
  });

  it('stays visible when its action is pressed, unless the action hides it', async () => {
    renderWithProviders();
    const retry = jest.fn();
    act(() => {
      // This handler ignores its argument, whereas the one of "Undo" calls the `hide` it receives.
      // Only that call removes a toast here, not the press itself.
      Toast.show({title: 'Not sent', actionButton: {label: 'Retry', onPress: retry}});
      Toast.show({title: 'Deleted', actionButton: {label: 'Undo', onPress: ({hide}) => hide()}});
    });
    await press('Retry');
    await press('Undo');
    expect(retry).toHaveBeenCalledTimes(1);
    expect(screen.getByText('Not sent')).toBeOnTheScreen();
    expect(screen.queryByText('Deleted')).toBeNull();
  });

  it('respects the system’s recommended timeout if it has an action', async () => {
    const recommend = jest.spyOn(AccessibilityInfo, 'getRecommendedTimeoutMillis').mockResolvedValue(30_000);
    renderWithProviders();
    // The recommended timeout arrives in a promise. The async `act` lets it resolve before the
    // clock moves.
    await act(async () => {
      Toast.show({title: 'Saved'});
      Toast.show({title: 'Deleted', actionButton: {label: 'Undo', onPress: jest.fn()}});
    });
    settle(29_000);
    // Without an action, "Saved" keeps its default time even though the system recommends 30
    // seconds.
    expect(screen.queryByText('Saved')).toBeNull();
    expect(screen.getByText('Deleted')).toBeOnTheScreen();
    // 29 000 + 1100 ms is just past the recommended 30 000 ms.
    settle(1100);
    expect(screen.queryByText('Deleted')).toBeNull();
    // Otherwise the mocked 30 seconds could carry over to toasts with an action in later tests.
    recommend.mockRestore();
  });

  it('shows only the latest success, and no duplicates', () => {
    renderWithProviders();
    act(() => {
      for (const title of ['Saved', 'Sent']) Toast.show({title, status: 'success'});
      for (const title of ['No connection', 'No connection']) Toast.show({title, status: 'error'});
    });
    expect(screen.queryByText('Saved')).toBeNull();
    expect(screen.getByText('Sent')).toBeOnTheScreen();
    // `getByText` throws if it finds more than one match, so this also proves that the second
    // error was not added.
    expect(screen.getByText('No connection')).toBeOnTheScreen();
  });

  it('hides earlier successes when a dialog opens, but keeps other toasts', () => {
    renderWithProviders();
    act(() => {
      Toast.show({title: 'Saved', status: 'success'});
      Toast.show({title: 'Not sent', status: 'error'});
    });
    settle(1000);
    act(() => {
      Dialog.show({title: 'Leave?', submitLabel: 'Leave', onSubmit: jest.fn()});
      // Shown in the same `act` as the dialog but after it, so it must not be cleared along with
      // the earlier success.
      Toast.show({title: 'Copied', status: 'info'});
    });
    expect(screen.queryByText('Saved')).toBeNull();
    expect(screen.getByText('Not sent')).toBeOnTheScreen();
    expect(screen.getByText('Copied')).toBeOnTheScreen();
  });

  it('is displayed above an open dialog', () => {
    renderWithProviders();
    act(() => Dialog.show({title: 'Leave?', submitLabel: 'Leave', onSubmit: jest.fn()}));
    act(() => void Toast.show({title: 'No connection', status: 'error'}));
    // Looking inside the modal matters: a toast that is rendered next to it would be found on the
    // screen by the test, but a native modal would cover it.
    expect(within(screen.UNSAFE_getByType(Modal)).getByText('No connection')).toBeOnTheScreen();
  });
});

describe('Dialog', () => {
  // Has no `cancelLabel`, so "Fine" is its only way out. The back button test relies on that.
  const second = {title: 'Second', submitLabel: 'Fine', onSubmit: jest.fn()};

  it.each([
    ['submit', 'Go on'],
    ['cancel', 'Back'],
  ])('can be opened from the %s handler of another dialog', async (_, button) => {
    renderWithProviders();
    const showSecond = () => Dialog.show(second);
    const first = {title: 'First', submitLabel: 'Go on', cancelLabel: 'Back'};
    // Both handlers open the second dialog, so each row of the table takes its own button to the
    // same result.
    act(() => Dialog.show({...first, onSubmit: showSecond, onCancel: showSecond}));
    await press(button);
    // Gives the first dialog time to finish closing, which must not take the second one with it.
    settle();
    expect(screen.getByText('Second')).toBeOnTheScreen();
    await press('Fine');
    settle();
    expect(screen.queryByText('Second')).toBeNull();
  });

  it('without a cancel button ignores the back button', () => {
    renderWithProviders();
    act(() => Dialog.show(second));
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    settle();
    expect(screen.getByText('Second')).toBeOnTheScreen();
  });
});

describe('ActionSheet', () => {
  it('calls the action, then onClose once, and omits hidden actions', async () => {
    renderWithProviders();
    const calls: string[] = [];
    const onClose = () => calls.push('close');
    const actions = [
      {label: 'Edit', onPress: () => calls.push('edit')},
      {label: 'Pin', onPress: () => calls.push('pin'), disabled: true},
      {label: 'Secret', onPress: () => calls.push('secret'), hidden: true},
    ];
    act(() => ActionSheet.show({actions, onClose}));
    expect(screen.queryByText('Secret')).toBeNull();
    // "Pin" is disabled, so this press must leave no trace in `calls`. The exact list below would
    // show it.
    fireEvent.press(screen.getByRole('button', {name: 'Pin'}));
    await press('Edit');
    expect(calls).toEqual(['edit', 'close']);
    settle();
    expect(screen.queryByText('Edit')).toBeNull();

    act(() => ActionSheet.show({actions, onClose}));
    // Closing without a choice adds a single "close" and no action, which makes three entries in
    // all.
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    expect(calls).toEqual(['edit', 'close', 'close']);
  });

  it('can open a dialog or another sheet from an action', async () => {
    renderWithProviders();
    const confirmFirst = () => Dialog.show({title: 'Sure?', submitLabel: 'Yes', onSubmit: jest.fn()});
    // Each handler opens the next overlay while its own sheet is being closed, so the old sheet
    // must not clear the content that has just replaced it.
    const showMore = () => ActionSheet.show({actions: [{label: 'Delete', onPress: confirmFirst}]});
    act(() => ActionSheet.show({actions: [{label: 'More', onPress: showMore}]}));
    await press('More');
    settle();
    await press('Delete');
    settle();
    expect(screen.getByText('Sure?')).toBeOnTheScreen();
    expect(screen.queryByText('Delete')).toBeNull();
  });
});

describe('AnimatedBackdrop', () => {
  it('auto-hides only the content it was set for', () => {
    renderWithProviders();
    act(() => AnimatedBackdrop.show({content: <Text>Saved</Text>, autoHideAfter: 1000}));
    settle(500);
    // Replaces the content at 500 ms, when the first timer still has 500 ms to go. If that timer
    // weren't tied to its content, it would hide "Loading" at 1000 ms.
    act(() => AnimatedBackdrop.show({content: <Text>Loading</Text>}));
    settle(2000);
    expect(screen.getByText('Loading')).toBeOnTheScreen();
    fireEvent.press(screen.getByTestId('animated-backdrop'));
    settle();
    expect(screen.queryByText('Loading')).toBeNull();
  });
});

describe('BottomSheet', () => {
  const onClose = jest.fn();
  // Returns the whole tree, so that `rerender` updates the same sheet instead of mounting a new
  // one.
  const sheet = (open: boolean) => (
    <UIProviders>
      <BottomSheet open={open} onClose={onClose}>
        <Text>Content</Text>
      </BottomSheet>
    </UIProviders>
  );
  // The tests share one mock and count its calls, so each has to start from zero.
  beforeEach(() => onClose.mockClear());

  it('closes with the back button, and stays closed until it is opened again', () => {
    const {rerender} = render(sheet(true));
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    settle();
    expect(screen.queryByText('Content')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
    // The mock leaves `open` at true, as a slow parent might. Rendering that again must not reopen
    // the sheet; only going through false does.
    rerender(sheet(true));
    expect(screen.queryByText('Content')).toBeNull();
    rerender(sheet(false));
    rerender(sheet(true));
    settle();
    expect(screen.getByText('Content')).toBeOnTheScreen();
  });

  it('closes even if the user is dragging it', () => {
    const {rerender} = render(sheet(true));
    settle();
    rerender(sheet(false));
    // Stops partway through closing, so that the drag below meets a sheet that is still moving.
    settle(100);
    const [drag] = screen.UNSAFE_getAllByType(GestureDetector);
    act(() =>
      fireGestureHandler<PanGesture>(drag!.props.gesture as PanGesture, [
        {state: State.BEGAN},
        {state: State.ACTIVE, translationY: 5},
        {translationY: 10},
        {state: State.END},
      ]),
    );
    settle();
    expect(screen.queryByText('Content')).toBeNull();
    // The end of the drag must neither cancel the closing nor report it a second time.
    expect(onClose).toHaveBeenCalledTimes(1);
  });

  it('reopens if it is opened during its closing animation', () => {
    const {rerender} = render(sheet(true));
    settle();
    rerender(sheet(false));
    settle(100);
    rerender(sheet(true));
    settle();
    expect(screen.getByText('Content')).toBeOnTheScreen();
    // `onClose` tells of a sheet that has really gone, so a closing that was interrupted doesn't
    // count. The full one below is the first call.
    expect(onClose).not.toHaveBeenCalled();
    rerender(sheet(false));
    settle();
    expect(screen.queryByText('Content')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
  });
});

describe('overlayStack', () => {
  // `act` doesn't pass on a plain result, so it is carried out in a variable. `void` keeps the
  // callback from returning it to `act`.
  const dismissTop = () => {
    let isDismissed: boolean | undefined;
    act(() => void (isDismissed = overlayStack.dismissTop()));
    return isDismissed;
  };

  it('cancels the topmost dialog, then closes the menu below it', () => {
    renderWithProviders();
    const onCancel = jest.fn();
    const onSubmit = jest.fn();
    act(() => ActionSheet.show({actions: [{label: 'Delete', onPress: jest.fn()}]}));
    act(() => Dialog.show({title: 'Sure?', submitLabel: 'Yes', cancelLabel: 'No', onSubmit, onCancel}));
    expect(dismissTop()).toBe(true);
    // Dismissing counts as cancelling: one call of `onCancel` and none of `onSubmit`.
    expect([onCancel.mock.calls.length, onSubmit.mock.calls.length]).toEqual([1, 0]);
    settle();
    expect(screen.queryByText('Sure?')).toBeNull();
    expect(screen.getByText('Delete')).toBeOnTheScreen();
    expect(dismissTop()).toBe(true);
    settle();
    expect(screen.queryByText('Delete')).toBeNull();
    // With both overlays gone there is nothing left to dismiss, which is what false means here.
    expect(dismissTop()).toBe(false);
  });

  it('dismissAll closes each overlay once, and returns false if one stays open', () => {
    renderWithProviders();
    const onClose = jest.fn();
    const menu = {actions: [{label: 'Delete', onPress: jest.fn()}], onClose};
    const dismissAll = () => {
      let isEmpty: boolean | undefined;
      act(() => void (isEmpty = overlayStack.dismissAll()));
      return isEmpty;
    };
    act(() => ActionSheet.show(menu));
    act(() => Dialog.show({title: 'Sure?', submitLabel: 'Yes', cancelLabel: 'No', onSubmit: jest.fn()}));
    expect(dismissAll()).toBe(true);
    expect(onClose).toHaveBeenCalledTimes(1);
    settle();
    expect(screen.queryByText(/Sure|Delete/)).toBeNull();

    act(() => ActionSheet.show(menu));
    // Without a cancel button this dialog refuses to be dismissed, so `dismissAll` can't empty the
    // stack.
    act(() => Dialog.show({title: 'Maintenance', submitLabel: 'Fine', onSubmit: jest.fn()}));
    expect(dismissAll()).toBe(false);
    settle();
    expect(screen.getByText('Maintenance')).toBeOnTheScreen();
    // Still the one call from the first round: the menu beneath the dialog that stays open isn't
    // closed either.
    expect(onClose).toHaveBeenCalledTimes(1);
  });

  it('dismissAll skips overlays with unsaved work', () => {
    const onRequestClose = jest.fn();
    renderWithProviders(
      <OverlayLayer onRequestClose={onRequestClose} hasUnsavedWork>
        <Text>Recording</Text>
      </OverlayLayer>,
    );
    expect(overlayStack.dismissAll()).toBe(false);
    expect(onRequestClose).not.toHaveBeenCalled();
    // Unsaved work only exempts the layer from `dismissAll`. A single dismissal still reaches it
    // and asks it to close.
    expect(overlayStack.dismissTop()).toBe(true);
    expect(onRequestClose).toHaveBeenCalledTimes(1);
  });
});

describe('ignoreDoublePress', () => {
  // Plays a whole press at (100, 700). Another `to` lifts the finger elsewhere, which makes it a
  // drag.
  const touch = (name: string, to = 700) => {
    const button = screen.getByRole('button', {name});
    fireEvent(button, 'touchStartCapture', {nativeEvent: {pageX: 100, pageY: 700}});
    fireEvent(button, 'touchEndCapture', {nativeEvent: {pageX: 100, pageY: to}});
    fireEvent.press(button);
  };
  // Gives undefined instead of throwing when there is no guard, so its absence can be tested too.
  const guard = () => screen.queryAllByTestId('second-press')[0];
  const openMenu = (onPress = jest.fn()) => act(() => ActionSheet.show({actions: [{label: 'Delete', onPress}]}));

  it('blocks a second press for half a second where the first one has closed an overlay', () => {
    renderWithProviders();
    openMenu();
    expect(guard()).toBeUndefined();
    touch('Delete');
    // The square reaches 40 to each side of the touch: 100 - 40 = 60, 700 - 40 = 660, and 2 × 40 =
    // 80 across.
    expect(guard()).toHaveStyle({left: 60, top: 660, width: 80, height: 80});
    // Tests both sides of the limit: the guard stands at 499 ms and is gone at 500 ms.
    settle(499);
    expect(guard()).toBeDefined();
    settle(1);
    expect(guard()).toBeUndefined();
  });

  it('blocks nothing after a drag, or if the overlay closes long after the press', () => {
    renderWithProviders();
    // The previous test has advanced the clock.
    settle(2000);
    openMenu();
    // The finger travels 60 points, from 700 to 760, which is more than the 40 that still count as
    // the same place.
    touch('Delete', 760);
    expect(guard()).toBeUndefined();
    settle();
    openMenu();
    fireEvent(screen.getByRole('button', {name: 'Delete'}), 'touchStartCapture', {nativeEvent: {pageX: 1, pageY: 1}});
    // 600 ms is beyond the half second in which a second press is expected, so closing the menu
    // now needs no guard.
    settle(600);
    act(() => void overlayStack.dismissTop());
    expect(guard()).toBeUndefined();
  });
});
