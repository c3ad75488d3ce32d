/*
 * Checks the checkbox, switch, check group and radio group through their accessibility roles and
 * names. All of them are controlled, so the tests either pass fixed values and expect the display
 * to stay as it is, or use the small stateful `Sports` wrapper to see a selection change over
 * several presses.
 */
import {fireEvent, render, screen, userEvent} from '@testing-library/react-native';
import {useState} from 'react';

import * as checkboxModule from './Checkbox';
import {CheckGroup} from './CheckGroup';
import {ControlLabel} from './ControlLabel';
import {RadioGroup} from './RadioGroup';
import {Switch} from './Switch';

/**
 * The module is imported as a namespace because `jest.spyOn` needs an object whose property it can
 * replace.
 */
const {Checkbox} = checkboxModule;

describe('Checkbox and Switch', () => {
  it('report presses without changing their state', async () => {
    const onChange = jest.fn();
    const onCheckedChange = jest.fn();
    render(
      <>
        <Checkbox accessibilityLabel="Done" checkState={false} onChange={onChange} />
        <Switch aria-label="Reminders" checked onCheckedChange={onCheckedChange} />
      </>,
    );
    await userEvent.press(screen.getByRole('checkbox', {name: 'Done'}));
    await userEvent.press(screen.getByRole('switch', {name: 'Reminders'}));
    expect(onChange).toHaveBeenCalledTimes(1);
    // The switch is on, so the press asks for `false`.
    expect(onCheckedChange).toHaveBeenCalledWith(false);
    // Neither callback feeds a new state back, so both controls must still show the one from their
    // props.
    expect(screen.getByRole('checkbox')).not.toBeChecked();
    expect(screen.getByRole('switch')).toBeChecked();
  });

  it('ignore presses while disabled', async () => {
    const change = jest.fn();
    render(
      <>
        <Checkbox isDisabled checkState="indeterminate" onChange={change} />
        <Switch disabled onCheckedChange={change} />
      </>,
    );
    expect(screen.getByRole('checkbox')).toBePartiallyChecked();
    await userEvent.press(screen.getByRole('checkbox'));
    await userEvent.press(screen.getByRole('switch'));
    expect(change).not.toHaveBeenCalled();
  });

  it('are labelled by the title of their row', async () => {
    const onPress = jest.fn();
    render(
      <ControlLabel label="Show only videos" onPress={onPress}>
        <Switch checked />
      </ControlLabel>,
    );
    expect(screen.getByRole('switch', {name: 'Show only videos'})).toBeChecked();
    // Pressing the title, not the switch, must call the handler of the row exactly once.
    await userEvent.press(screen.getByText('Show only videos'));
    expect(onPress).toHaveBeenCalledTimes(1);
  });
});

/**
 * Holds the selection and the free text as a parent screen would, and passes each new selection on
 * to the test. The values 1 and '1' are both present to show that options are matched without type
 * conversion.
 */
function Sports({initial, onChange}: {initial: unknown[]; onChange: (selected: unknown[]) => void}) {
  const [selected, setSelected] = useState(initial);
  const [other, setOther] = useState('');
  const change = (next: unknown[]) => {
    setSelected(next);
    onChange(next);
  };
  return (
    <CheckGroup selected={selected} onChange={change}>
      <CheckGroup.Item label="One" value={1} />
      <CheckGroup.Item label="One as text" value="1" />
      <CheckGroup.Item label="Two" value={2} />
      <CheckGroup.FreeTextItem label="Other" value={other} onChangeText={setOther} placeholder="Which?" />
    </CheckGroup>
  );
}

describe('CheckGroup', () => {
  // A newly pressed value is appended, so [2] becomes [2, 1]. Deselecting removes every copy, so
  // [1, 2, 1] becomes [2]. The free-text option appears in the selection as 'free-text', not as
  // the text typed into it.
  it.each([
    {selected: [2], press: 'One', expected: [2, 1]},
    {selected: [1, 2], press: 'One', expected: [2]},
    {selected: [1, 2, 1], press: 'One', expected: [2]},
    {selected: [1], press: 'One as text', expected: [1, '1']},
    {selected: [], press: 'Other', expected: ['free-text']},
  ])(
    'changes the selection from $selected to $expected when "$press" is pressed',
    async ({selected, press, expected}) => {
      const onChange = jest.fn();
      render(<Sports initial={selected} onChange={onChange} />);
      // A string name has to match in full, so 'One' does not also find 'One as text'.
      await userEvent.press(screen.getByRole('checkbox', {name: press}));
      expect(onChange).toHaveBeenCalledWith(expected);
    },
  );

  // The text lives in the `other` state of `Sports`. Deselecting removes the field from the screen
  // but leaves that state alone, so the text is back when the option is selected again.
  it('keeps the free text while its option is deselected', async () => {
    render(<Sports initial={['free-text']} onChange={jest.fn()} />);
    await userEvent.type(screen.getByPlaceholderText('Which?'), 'Rowing');
    await userEvent.press(screen.getByRole('checkbox', {name: 'Other'}));
    expect(screen.queryByPlaceholderText('Which?')).toBeNull();
    await userEvent.press(screen.getByRole('checkbox', {name: 'Other'}));
    expect(screen.getByDisplayValue('Rowing')).toBeOnTheScreen();
  });

  // `Sports` creates new row elements and a new `change` function on each render. The unpressed
  // rows can skip rendering only if they are memoised and do not depend on the identity of that
  // function.
  it('re-renders only the pressed row', async () => {
    const renderCheckbox = jest.spyOn(checkboxModule, 'Checkbox');
    render(<Sports initial={[]} onChange={jest.fn()} />);
    // One call for each of the four rows; the press may add a single one.
    expect(renderCheckbox).toHaveBeenCalledTimes(4);
    await userEvent.press(screen.getByRole('checkbox', {name: 'Two'}));
    expect(renderCheckbox).toHaveBeenCalledTimes(5);
    renderCheckbox.mockRestore();
  });
});

describe('RadioGroup', () => {
  // The value is fixed to 'time', so the presses on the other options are reported but leave 'No
  // time' checked. The text field stays hidden as well, since its option never becomes the
  // selected one.
  it('reports every press, even on the selected option, without changing its value', async () => {
    const onChange = jest.fn();
    render(
      <RadioGroup value="time" onChange={onChange}>
        <RadioGroup.Item label="No time" value="time" />
        <RadioGroup.Item label="Too expensive" value="price" />
        <RadioGroup.FreeTextItem label="Other" placeholder="Why?" />
      </RadioGroup>,
    );
    // Awaiting each press in turn keeps the calls in the order that the next assertion expects.
    for (const name of ['No time', 'Too expensive', 'Other']) await userEvent.press(screen.getByRole('radio', {name}));
    expect(onChange.mock.calls).toEqual([['time'], ['price'], ['free-text']]);
    expect(screen.getByRole('radio', {name: 'No time'})).toBeChecked();
    expect(screen.getByRole('radio', {name: 'Other'})).not.toBeChecked();
    expect(screen.queryByPlaceholderText('Why?')).toBeNull();
  });

  // The field shows the `value` of the free-text item, while the `value` of the group decides
  // whether the field is there at all.
  it('shows the text field while the free-text option is selected', () => {
    const onChangeText = jest.fn();
    render(
      <RadioGroup value="free-text">
        <RadioGroup.FreeTextItem label="Other" value="My knee" onChangeText={onChangeText} />
      </RadioGroup>,
    );
    fireEvent.changeText(screen.getByDisplayValue('My knee'), 'My back');
    expect(onChangeText).toHaveBeenCalledWith('My back');
  });
});

it.each([
  {Item: CheckGroup.Item, message: 'Check compound components cannot be rendered outside the Check component'},
  {Item: RadioGroup.Item, message: 'Radio compound components cannot be rendered outside the Radio component'},
])('an item outside its group throws "$message"', ({Item, message}) => {
  // React logs errors thrown while rendering, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => render(<Item value={1} />)).toThrow(message);
});
