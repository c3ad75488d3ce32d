/*
 * Renders the rows, the upload field and the tabs, and checks them as a user or a screen reader
 * meets them: by role, name, visible text and style. Most interaction tests count the calls of
 * mocked handlers, often after several presses in a row, so the expected totals build on the steps
 * before them. The order of those steps therefore matters.
 */
import {fireEvent, render, screen, userEvent, within} from '@testing-library/react-native';
import {Keyboard, PixelRatio, StyleSheet} from 'react-native';

import {vuiColorTokens} from '../theme/tokens';
import {CardListItem} from './CardListItem';
import {ListItem} from './ListItem';
import {MediaUpload} from './MediaUpload';
import {Tabs} from './Tabs';

describe('ListItem', () => {
  // Puts the real font scale back, so that a mocked one can't change the line limits in later
  // tests of this group.
  afterEach(() => jest.restoreAllMocks());

  // At size lg, a subtitle leaves the title one line at normal or smaller text, but two at 1.3.
  // Without a subtitle it has two even at normal size, and size fit allows six.
  it.each([
    {size: 'lg', subtitle: undefined, fontScale: 1, lines: 2},
    {size: 'lg', subtitle: 'Week 5', fontScale: 0.85, lines: 1},
    {size: 'lg', subtitle: 'Week 5', fontScale: 1, lines: 1},
    {size: 'lg', subtitle: 'Week 5', fontScale: 1.3, lines: 2},
    {size: 'fit', subtitle: 'Week 5', fontScale: 1, lines: 6},
  ] as const)(
    'limits the title to $lines line(s) with size $size, subtitle $subtitle and text size $fontScale',
    ({size, subtitle, fontScale, lines}) => {
      jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(fontScale);
      render(<ListItem title="Plan" subtitle={subtitle} size={size} />);
      expect(screen.getByText('Plan').props.numberOfLines).toBe(lines);
    },
  );

  it('rounds the outer corners of a group and hides its last divider', () => {
    render(
      <>
        <ListItem isFirstItem title="First" testID="first" />
        <ListItem isLastItem showDivider title="Last" testID="last" />
      </>,
    );
    // Searches everything inside a row for a bottom border of 1. Nodes without a style flatten to
    // undefined, hence the optional access. One border may match on more than one node, so the
    // checks below only tell none from some.
    const divider = (row: string) =>
      screen.getByTestId(row).findAll(node => StyleSheet.flatten(node.props.style)?.borderBottomWidth === 1);
    expect(screen.getByTestId('first')).toHaveStyle({borderTopLeftRadius: 16, borderBottomLeftRadius: 0});
    expect(screen.getByTestId('last')).toHaveStyle({borderTopLeftRadius: 0, borderBottomLeftRadius: 16});
    // The first row has a divider without asking for one, while the last has none even though
    // `showDivider` is set: `isLastItem` wins.
    expect(divider('first')).not.toHaveLength(0);
    expect(divider('last')).toHaveLength(0);
  });

  it('labels its end control with its title', async () => {
    const onChange = jest.fn();
    render(
      <ListItem title="Drink water" endComponent={<ListItem.Checkbox checkState={false} onChange={onChange} />} />,
    );
    await userEvent.press(screen.getByRole('checkbox', {name: 'Drink water'}));
    expect(onChange).toHaveBeenCalledTimes(1);
  });

  it('is a button next to its end control, not around it', async () => {
    const onPress = jest.fn();
    const onChange = jest.fn();
    const box = <ListItem.Checkbox checkState onChange={onChange} />;
    render(<ListItem hasEndControl title="Walk to work" subtitle="7:10" onPress={onPress} endComponent={box} />);
    // A pattern finds the row even if its accessible name holds more than the title, such as the
    // subtitle.
    const row = screen.getByRole('button', {name: /Walk to work/});
    expect(within(row).queryByRole('checkbox')).toBeNull();
    await userEvent.press(row);
    // Both counts are compared together, so a press that reached the other handler as well would
    // fail: first only the row's goes up, then only the checkbox's.
    expect([onPress.mock.calls.length, onChange.mock.calls.length]).toEqual([1, 0]);
    await userEvent.press(screen.getByRole('checkbox', {name: 'Walk to work'}));
    expect([onPress.mock.calls.length, onChange.mock.calls.length]).toEqual([1, 1]);
  });

  it('can be deleted with its button or a screen reader action', async () => {
    const onDelete = jest.fn();
    const onPress = jest.fn();
    render(<ListItem title="Apple" onPress={onPress} onDelete={onDelete} />);
    // Screen readers read the row before its delete button.
    const names = screen.getAllByRole('button').map(button => button.props.accessibilityLabel ?? 'the row');
    // The row has no label of its own and is found by its text, so the placeholder stands in for
    // it. The delete button's label joins the translated action and the row's name with a comma.
    expect(names).toEqual(['the row', 'Delete, Apple']);
    await userEvent.press(screen.getByRole('button', {name: 'Delete, Apple'}));
    expect(onDelete).toHaveBeenCalledTimes(1);
    expect(onPress).not.toHaveBeenCalled();
    // A string name must match in full, so 'Apple' finds the row and not the button 'Delete,
    // Apple'. The action calls the same handler as the button, taking the count from 1 to 2.
    fireEvent(screen.getByRole('button', {name: 'Apple'}), 'accessibilityAction', {
      nativeEvent: {actionName: 'delete'},
    });
    expect(onDelete).toHaveBeenCalledTimes(2);
  });
});

it('a checked CardListItem has grey text and a crossed-out title', () => {
  render(<CardListItem checked title="Apple" subtitle="80 kcal" />);
  expect(screen.getByText('Apple')).toHaveStyle({
    color: vuiColorTokens.textTertiary,
    textDecorationLine: 'line-through',
  });
  expect(screen.getByText('80 kcal')).toHaveStyle({color: vuiColorTokens.textTertiary});
  expect(screen.getByText('80 kcal')).not.toHaveStyle({textDecorationLine: 'line-through'});
});

it('MediaUpload can be pressed on its description unless it is disabled', async () => {
  const onPress = jest.fn();
  render(<MediaUpload description="Add a photo" onPress={onPress} />);
  await userEvent.press(screen.getByText('Add a photo'));
  // The same handler is kept for the disabled state, so a total of one call means that the second
  // press did nothing.
  screen.rerender(<MediaUpload description="Add a photo" onPress={onPress} disabled />);
  await userEvent.press(screen.getByText('Add a photo'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

it('Tabs reports every press and shows only the selected page', async () => {
  const onIndexChange = jest.fn();
  const routes = ['Week', 'Month'].map(title => ({
    key: title,
    title,
    component: <CardListItem title={`Page of the ${title}`} />,
  }));
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  render(<Tabs index={0} routes={routes} onIndexChange={onIndexChange} />);
  // The user may be typing in a search field when the tabs mount.
  expect(closeKeyboard).not.toHaveBeenCalled();
  await userEvent.press(screen.getByRole('tab', {name: 'Month'}));
  expect(closeKeyboard).toHaveBeenCalled();
  await userEvent.press(screen.getByRole('tab', {name: 'Week'}));
  // The test never passes a new `index` back, so Week stays selected throughout. Pressing it is
  // thus a press on the current tab, and it must still be reported.
  expect(onIndexChange.mock.calls).toEqual([[1], [0]]);
  expect(screen.getByRole('tab', {selected: true})).toHaveTextContent('Week');
  expect(screen.getByText('Page of the Week')).toBeVisible();
  expect(screen.queryByText('Page of the Month')).toBeNull();
});
