/*
 * Checks how the parts of a screen behave together: padding above the keyboard, the status bar of
 * the focused screen, content held back while a page is in use, and a widget that fails alone.
 * Navigation tests use a real native stack, so focus changes as in the app. The idle test runs on
 * fake timers, and its steps depend on the exact time between them.
 */
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {act, fireEvent, render, screen, waitFor} from '@testing-library/react-native';
import {Dimensions, StatusBar as NativeStatusBar, View} from 'react-native';
import {useReanimatedKeyboardAnimation} from 'react-native-keyboard-controller';
import {getAnimatedStyle} from 'react-native-reanimated';

import {navigationRef} from '@/core/navigation';
import {Text} from '@/ui';

import {KeyboardStickyView} from './KeyboardStickyView';
import {PrimaryHeader} from './PrimaryHeader';
import {ShowWhenIdle} from './ShowWhenIdle';
import {StatusBar} from './StatusBar';
import {TabPage} from './TabPage';
import {WidgetHeader} from './WidgetHeader';

// The view's lower edge is `below` points above the window's. With the keyboard at 300 and 85
// below, the padding is 300 - 85 - 0.001 = 214.999.
it.each([
  ['above a tab bar', 300, 85, 214.999],
  ['at the bottom of the screen', 300, 0, 299.999],
  ['while the keyboard is closed', 0, 85, 0],
])('KeyboardStickyView adds the right padding %s', async (_name, keyboardHeight, below, padding) => {
  // The keyboard library reports the height as a negative offset, hence the minus sign.
  const keyboard = {height: {get: () => -keyboardHeight}} as unknown as ReturnType<
    typeof useReanimatedKeyboardAnimation
  >;
  jest.mocked(useReanimatedKeyboardAnimation).mockReturnValueOnce(keyboard);
  const {height} = Dimensions.get('window');
  render(<KeyboardStickyView testID="field" />);
  // Layout isn't computed in tests, so every view reports a made-up position: it starts at y = 500
  // and ends `below` points above the window's lower edge.
  for (const {instance} of screen.UNSAFE_getAllByType(View))
    instance.measureInWindow.mockImplementation((callback: (...position: number[]) => void) =>
      callback(0, 500, 320, height - 500 - below),
    );
  fireEvent(screen.getByTestId('field'), 'layout');
  await waitFor(() => expect(getAnimatedStyle(screen.root as never)).toMatchObject({paddingBottom: padding}));
});

it('uses the focused screen’s status bar, and goes back with the header’s button', () => {
  const Stack = createNativeStackNavigator();
  const List = () => (
    <View>
      <StatusBar />
    </View>
  );
  const Details = () => (
    <View>
      <StatusBar style="light" />
      <PrimaryHeader title="Details" />
    </View>
  );
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="List" component={List} />
        <Stack.Screen name="Details" component={Details} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // `List` stays mounted under `Details`, but its `StatusBar` renders nothing without focus. A
  // second entry here would mean that both screens set the style.
  const shownStyles = () => screen.UNSAFE_getAllByType(NativeStatusBar).map(bar => bar.props.barStyle);
  expect(shownStyles()).toEqual(['dark-content']);
  act(() => navigationRef.navigate('Details' as never));
  expect(shownStyles()).toEqual(['light-content']);
  fireEvent.press(screen.getByRole('button', {name: 'back'}));
  expect(shownStyles()).toEqual(['dark-content']);
});

it('ShowWhenIdle shows late content once the page is at the top and hasn’t been touched for a while', () => {
  // Must come before the first render: the page's activity times and the throttle below have to
  // follow the same fake clock.
  jest.useFakeTimers();
  const Page = ({hasNews}: {hasNews: boolean}) => (
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Page">
          {() => (
            <TabPage testID="page">
              <ShowWhenIdle>
                <Text>There from the start</Text>
              </ShowWhenIdle>
              <ShowWhenIdle>{hasNews && <Text>News</Text>}</ShowWhenIdle>
            </TabPage>
          )}
        </Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>
  );
  // Created outside `Page`, so that `rerender` keeps the mounted navigator and page instead of
  // starting with new ones.
  const Stack = createNativeStackNavigator();
  let lastEventAt = -Infinity;
  /** Throttled as on Android, which may also drop the last event of a fling. */
  const scrollTo = (y: number) => {
    const page = screen.getByTestId('page');
    // A throttle of 16 or less lets every event through. With 100, the scroll to 0 below would be
    // dropped, as it comes 50 ms after the one to 150.
    if (page.props.scrollEventThrottle >= Math.max(17, Date.now() - lastEventAt)) return;
    lastEventAt = Date.now();
    fireEvent.scroll(page, {nativeEvent: {contentOffset: {x: 0, y}}});
  };
  const wait = (seconds: number) => act(() => jest.advanceTimersByTime(1000 * seconds));
  const {rerender} = render(<Page hasNews={false} />);
  expect(screen.getByText('There from the start')).toBeOnTheScreen();
  scrollTo(300);
  rerender(<Page hasNews />);
  // However long the wait, the content stays hidden while the offset is 300.
  wait(10);
  expect(screen.queryByText('News')).toBeNull();
  scrollTo(150);
  wait(0.05);
  scrollTo(0);
  wait(1);
  // A touch restarts the wait: the news is still hidden 2 s after the last scroll, and visible 2 s
  // after this touch.
  fireEvent(screen.getByTestId('page'), 'touchStart');
  wait(1);
  expect(screen.queryByText('News')).toBeNull();
  wait(1);
  expect(screen.getByText('News')).toBeOnTheScreen();
  jest.useRealTimers();
});

it('shows an error below the title of a widget that fails to render, and keeps the others', () => {
  // React logs errors that a boundary catches, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation();
  const Broken = () => {
    throw new Error('broken');
  };
  render(
    <>
      <WidgetHeader header="Goals">
        <Broken />
      </WidgetHeader>
      <WidgetHeader header="Habits">
        <Text>Drink water</Text>
      </WidgetHeader>
    </>,
  );
  expect(screen.getByText('Goals')).toBeTruthy();
  expect(screen.getByText('Something went wrong')).toBeTruthy();
  expect(screen.getByText('Drink water')).toBeTruthy();
  jest.mocked(console.error).mockRestore();
});
