/*
 * Renders a three-tab navigator and checks it from outside, through roles, labels and hidden
 * styles. The tabs come from one factory whose icons log every render into a shared array, so a
 * test can empty that log, press a tab and read which icons were drawn again. A shared setter lets
 * a test rename the second tab while another screen covers the navigator. One test swaps in a tab
 * that throws, to see that its neighbour still opens.
 */
import {BottomTabBarHeightContext} from '@react-navigation/bottom-tabs';
import {act, screen, userEvent, within} from '@testing-library/react-native';
import {type ComponentType, useContext, useState} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {TabIcon, type TabIconProps, Tabs, topHeader} from '.';

const Screen = Tabs.Screen as unknown as ComponentType<Record<string, unknown>>;

let rendered: string[] = [];
/**
 * The icon and content components are created once per name, outside any render. Creating them
 * inside `Home` would give React a new component type on each render and remount the tabs.
 */
function createTab(name: string) {
  const Icon = ({focused}: TabIconProps) => {
    rendered.push(`${name} ${focused ? 'on' : 'off'}`);
    return <TabIcon name="ChatIcon" focused={focused} hasBadge={name === 'Three'} />;
  };
  const Content = () => <Text>{`Inside ${name}, above ${useContext(BottomTabBarHeightContext)}`}</Text>;
  return {name, Icon, Content};
}
const tabs = ['One', 'Two', 'Three'].map(createTab);

/**
 * Assigned each time `Home` renders, so it can be called only after `renderScreen`.
 */
let changeTitle: (title: string) => void;
function Home() {
  const [title, setTitle] = useState('Two');
  changeTitle = setTitle;
  return (
    <Tabs.Navigator>
      {tabs.map(({name, Icon, Content}) => (
        <Screen
          key={name}
          name={name}
          component={Content}
          options={{...(name === 'Two' && topHeader), title: name === 'Two' ? title : name, tabBarIcon: Icon}}
        />
      ))}
    </Tabs.Navigator>
  );
}

/**
 * The pattern matches part of the accessible name, so a tab is also found when its name holds more
 * than the title.
 */
const tab = (name: string) => screen.getByRole('tab', {name: new RegExp(name)});

/** Whether the browser hides the tab, also from keyboard focus. */
function isInBackground(text: RegExp) {
  const isHidden = (style: unknown) =>
    (StyleSheet.flatten(style as ViewStyle) as {contentVisibility?: string} | undefined)?.contentVisibility ===
    'hidden';
  // Without `includeHiddenElements` the query could throw for a tab in the background, the very
  // case to detect. The loop then climbs from the text until an ancestor is hidden, or ends with
  // null at the root.
  let element = screen.getByText(text, {includeHiddenElements: true}).parent;
  while (element && !isHidden(element.props.style)) element = element.parent;
  return element !== null;
}

it('shows the tapped tab, and re-renders only the two tabs that change', async () => {
  await renderScreen(Home);
  expect(await screen.findByText('Inside One, above 65')).toBeVisible();
  expect(tab('One')).toBeSelected();
  expect(within(tab('Three')).getByLabelText('New')).toBeVisible();

  // Drops the renders of the first display, so that the log holds only what the press causes.
  rendered = [];
  await userEvent.press(tab('Two'));
  expect(await screen.findByText(/Inside Two/)).toBeVisible();
  expect(screen.getByRole('header', {name: 'Two'})).toBeVisible();
  expect(tab('Two')).toBeSelected();
  // An exact list: "Three off" would appear here if the untouched tab had rendered again.
  expect(rendered).toEqual(['One off', 'Two on']);
  expect([isInBackground(/Inside One/), isInBackground(/Inside Two/)]).toEqual([true, false]);
});

it('keeps the other tabs usable when one fails to render', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const Broken = () => {
    throw new Error('Invalid date');
  };
  const Home = () => (
    <Tabs.Navigator>
      <Screen name="One" component={Broken} />
      <Screen name="Two" component={tabs[1]!.Content} />
    </Tabs.Navigator>
  );
  await renderScreen(Home);
  expect(await screen.findByRole('button', {name: 'Try again'})).toBeVisible();
  await userEvent.press(tab('Two'));
  expect(await screen.findByText(/Inside Two/)).toBeVisible();
  jest.mocked(console.error).mockRestore();
});

it('shows the current tab after returning from a screen, even if the tab’s title has changed', async () => {
  await renderScreen(Home, {leadsTo: ['SettingsScreen']});
  await screen.findByText(/Inside One/);
  await act(async () => navigationRef.navigate('SettingsScreen'));
  // The title changes while SettingsScreen is on top, so the tabs re-render when they aren't in
  // front. Going back must still show the first tab's content.
  await act(async () => changeTitle('Second'));
  await act(async () => navigationRef.goBack());
  expect(tab('Second')).toBeVisible();
  expect(isInBackground(/Inside One/)).toBe(false);
});
