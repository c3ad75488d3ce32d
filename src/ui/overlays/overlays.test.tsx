import {act, fireEvent, render, screen, userEvent, within} from '@testing-library/react-native';
import type {ReactNode} from 'react';
import {Modal} from 'react-native';

import {Stage} from '../gallery/Stage';
import {Text} from '../text/Text';
import {ActionSheet} from './ActionSheet';
import {AnimatedBackdrop} from './AnimatedBackdrop';
import {BottomSheet} from './BottomSheet';
import {Dialog} from './Dialog';
import {Toast} from './Toast';

const showStage = (content?: ReactNode) => render(<Stage>{content}</Stage>);
const press = (name: string) => userEvent.press(screen.getByRole('button', {name}));
const settle = (time = 1000) => act(() => jest.advanceTimersByTime(time));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('Toast', () => {
  it('keeps each toast for its own time', () => {
    showStage();
    act(() => {
      Toast.show({title: 'Saved'});
      Toast.show({title: 'Sent', duration: 1500});
    });
    settle(1600);
    expect(screen.queryByText('Sent')).toBeNull();
    expect(screen.getByText('Saved')).toBeOnTheScreen();
    settle(3500);
    expect(screen.queryByText('Saved')).toBeNull();
  });

  it('stays when its action is pressed, unless the action hides it', async () => {
    showStage();
    const retry = jest.fn();
    act(() => {
      Toast.show({title: 'Not sent', actionButton: {label: 'Retry', onPress: retry}});
      Toast.show({title: 'Deleted', actionButton: {label: 'Undo', onPress: ({hide}) => hide()}});
    });
    await press('Retry');
    await press('Undo');
    expect(retry).toHaveBeenCalledTimes(1);
    expect(screen.getByText('Not sent')).toBeOnTheScreen();
    expect(screen.queryByText('Deleted')).toBeNull();
  });

  it('is seen above an open dialog', () => {
    showStage();
    act(() => Dialog.show({title: 'Leave?', submitLabel: 'Leave', onSubmit: jest.fn()}));
    act(() => void Toast.show({title: 'No connection', status: 'error'}));
    expect(within(screen.UNSAFE_getByType(Modal)).getByText('No connection')).toBeOnTheScreen();
  });
});

describe('Dialog', () => {
  const second = {title: 'Second', submitLabel: 'Fine', onSubmit: jest.fn()};

  it.each([
    ['submit', 'Go on'],
    ['cancel', 'Back'],
  ])('can be shown from the %s handler of another dialog', async (_, button) => {
    showStage();
    const showSecond = () => Dialog.show(second);
    const first = {title: 'First', submitLabel: 'Go on', cancelLabel: 'Back'};
    act(() => Dialog.show({...first, onSubmit: showSecond, onCancel: showSecond}));
    await press(button);
    settle();
    expect(screen.getByText('Second')).toBeOnTheScreen();
    await press('Fine');
    settle();
    expect(screen.queryByText('Second')).toBeNull();
  });

  it('stays open on the back button', () => {
    showStage();
    act(() => Dialog.show(second));
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    settle();
    expect(screen.getByText('Second')).toBeOnTheScreen();
  });
});

describe('ActionSheet', () => {
  it('runs the action, then onClose once, and shows no hidden action', async () => {
    showStage();
    const calls: string[] = [];
    const onClose = () => calls.push('close');
    const actions = [
      {label: 'Edit', onPress: () => calls.push('edit')},
      {label: 'Pin', onPress: () => calls.push('pin'), disabled: true},
      {label: 'Secret', onPress: () => calls.push('secret'), hidden: true},
    ];
    act(() => ActionSheet.show({actions, onClose}));
    expect(screen.queryByText('Secret')).toBeNull();
    await press('Pin');
    await press('Edit');
    expect(calls).toEqual(['edit', 'close']);
    settle();
    expect(screen.queryByText('Edit')).toBeNull();

    act(() => ActionSheet.show({actions, onClose}));
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    expect(calls).toEqual(['edit', 'close', 'close']);
  });

  it('can open a dialog, or the next sheet, from an action', async () => {
    showStage();
    const askFirst = () => Dialog.show({title: 'Sure?', submitLabel: 'Yes', onSubmit: jest.fn()});
    const showMore = () => ActionSheet.show({actions: [{label: 'Delete', onPress: askFirst}]});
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
  it('hides its content after the time given with it, and never newer content', () => {
    showStage();
    act(() => AnimatedBackdrop.show({content: <Text>Saved</Text>, autoHideAfter: 1000}));
    settle(500);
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
  const sheet = (open: boolean) => (
    <Stage>
      <BottomSheet open={open} onClose={onClose}>
        <Text>Content</Text>
      </BottomSheet>
    </Stage>
  );
  beforeEach(() => onClose.mockClear());

  it('closes by the back button, and stays closed until it is opened anew', () => {
    const {rerender} = render(sheet(true));
    fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
    settle();
    expect(screen.queryByText('Content')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
    rerender(sheet(true));
    expect(screen.queryByText('Content')).toBeNull();
    rerender(sheet(false));
    rerender(sheet(true));
    settle();
    expect(screen.getByText('Content')).toBeOnTheScreen();
  });

  it('comes back when it is opened while it closes', () => {
    const {rerender} = render(sheet(true));
    settle();
    rerender(sheet(false));
    settle(100);
    rerender(sheet(true));
    settle();
    expect(screen.getByText('Content')).toBeOnTheScreen();
    expect(onClose).not.toHaveBeenCalled();
    rerender(sheet(false));
    settle();
    expect(screen.queryByText('Content')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
  });
});
