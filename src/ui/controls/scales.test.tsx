/*
 * Checks the controls that pick from a short scale or row: rating icons, the number slider with
 * its track, and segmented tabs. Values are passed as fixed props, so each expected call is
 * computed from the starting value and not from the call before it. The renderer does no layout,
 * so the gesture tests first send a layout event with a width, and their x positions only make
 * sense together with it.
 */
import {act, fireEvent, render, screen, userEvent} from '@testing-library/react-native';
import {processColor} from 'react-native';
import {fireGestureHandler, getByGestureTestId} from 'react-native-gesture-handler/jest-utils';
import type {ReactTestInstance} from 'react-test-renderer';

import {AppEnv} from '@/core/env';

import {vuiColorTokens} from '../theme/tokens';
import {Rating} from './Rating';
import {SegmentedControls} from './SegmentedControls';
import {Slider} from './Slider';
import {SliderTrack} from './SliderTrack';

/**
 * The expected colour of an icon that is not highlighted.
 */
const GREY = '#E8EAEA';

/** The fill colour of the icon's first shape. */
function colorOf(button: ReactTestInstance) {
  // Looks only at host elements, whose type is a string, because `react-native-svg` passes them
  // the fill as an object with a processed `payload`. A button without such a shape gives
  // undefined.
  const shapes = button.findAll(node => typeof node.type === 'string' && node.props.fill?.payload !== undefined);
  return shapes[0]?.props.fill.payload as unknown;
}

describe('Rating', () => {
  // Stars fill up to the rating, so 3 colours three of them. A flame is coloured alone: 5 leaves
  // the first four grey. A rating of 0 highlights nothing.
  it.each([
    {type: 'star', value: 3, colors: ['#F3B03C', '#F3B03C', '#F3B03C', GREY, GREY]},
    {type: 'emoji', value: 1, colors: ['#F28869', GREY, GREY, GREY, GREY]},
    {type: 'flame', value: 5, colors: [GREY, GREY, GREY, GREY, '#E55B43']},
    {type: 'flame', value: 0, colors: [GREY, GREY, GREY, GREY, GREY]},
  ] as const)('highlights the right $type icons for a rating of $value', ({type, value, colors}) => {
    render(<Rating type={type} value={value} />);
    const buttons = screen.getAllByRole('radio');
    // `processColor` brings the hex strings into the same form as the payloads.
    expect(buttons.map(colorOf)).toEqual(colors.map(color => processColor(color)));
    // Whatever the number of coloured icons, just the one equal to the rating is checked, and none
    // for 0.
    expect(buttons.map(button => button.props.accessibilityState.checked)).toEqual(
      [1, 2, 3, 4, 5].map(n => n === value),
    );
  });

  it('reports the pressed value, even if it is already selected', async () => {
    const onChange = jest.fn();
    render(<Rating value={4} onChange={onChange} />);
    await userEvent.press(screen.getByRole('radio', {name: '4'}));
    await userEvent.press(screen.getByRole('radio', {name: '2'}));
    expect(onChange.mock.calls).toEqual([[4], [2]]);
  });
});

describe('Slider', () => {
  const onChange = jest.fn();
  // The mock is shared by the tests of this block, so calls from one must not count in the next.
  beforeEach(() => onChange.mockClear());

  // The 0 is highlighted too, so a value of 3 gives four numbers. Without a value there are none,
  // which distinguishes no answer from an answer of 0.
  it.each([
    {value: undefined, dark: 0},
    {value: 0, dark: 1},
    {value: 3, dark: 4},
  ])('highlights the numbers up to $value', ({value, dark}) => {
    render(<Slider scale={5} value={value} />);
    // True for a number drawn in `textTertiary`; the filter below counts the remaining ones.
    const isDark = (number: number) =>
      screen
        .getByText(String(number))
        .props.style.flat()
        .some((style?: {color?: string}) => style?.color === vuiColorTokens.textTertiary);
    expect([0, 1, 2, 3, 4, 5].filter(number => !isDark(number))).toHaveLength(dark);
  });

  it('can be changed by pressing a number or with a screen reader, up to its maximum', async () => {
    render(<Slider value={10} onChange={onChange} />);
    await userEvent.press(screen.getByRole('button', {name: '3'}));
    const slider = screen.getByRole('slider');
    fireEvent(slider, 'accessibilityAction', {nativeEvent: {actionName: 'decrement'}});
    fireEvent(slider, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    // The value stays 10 throughout, so the decrement gives 9 even after the press on 3. The
    // increment is clamped back to 10, equals the value and is not reported.
    expect(onChange.mock.calls).toEqual([[3], [9]]);
  });

  it('reports each new value of a drag once', async () => {
    render(<Slider value={4} onChange={onChange} />);
    const slider = screen.getByRole('slider');
    // A width of 220 leaves 200 for the thumb to travel, so each number takes up 20 and the thumb
    // for 4 is centred at 90.
    fireEvent(slider, 'layout', {nativeEvent: {layout: {width: 220}}});
    const drag = getByGestureTestId('slider-drag');
    await act(async () => {
      fireGestureHandler(drag, [{x: 90}, {x: 90}, {x: 108}, {x: 112}, {x: 149}, {x: 500}]);
    });
    // The positions round to 4, 4, 5, 5, 7 and 10. The 4s equal the starting value, the second 5
    // is a repeat, and x = 500 is clamped to the end.
    expect(onChange.mock.calls).toEqual([[5], [7], [10]]);
  });

  it('can be set to 0 if it has no value yet', async () => {
    render(<Slider onChange={onChange} />);
    const slider = screen.getByRole('slider');
    fireEvent(slider, 'layout', {nativeEvent: {layout: {width: 220}}});
    // The tap lies left of the first thumb position, so it is clamped to 0. It is reported because
    // no value is not the same as 0.
    await act(async () => fireGestureHandler(getByGestureTestId('slider-tap'), [{x: 3}]));
    fireEvent(slider, 'accessibilityAction', {nativeEvent: {actionName: 'decrement'}});
    expect(onChange.mock.calls).toEqual([[0], [0]]);
  });

  it('does not move while disabled', async () => {
    render(<Slider disabled value={4} onChange={onChange} />);
    fireEvent(screen.getByRole('slider'), 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    await userEvent.press(screen.getByText('7'));
    expect(onChange).not.toHaveBeenCalled();
  });
});

// With a width of 120 the thumb travels 100, so x - 10 is the value: 70 gives 60, 90 gives 80 and
// 20 gives 10. The touch at 60 lands on the thumb and starts the slide without reporting 50. The
// increment adds 5, a twentieth of the range, to the unchanged value of 50.
it('SliderTrack calls onSlideStart and onSlideEnd once per drag, tap or key press', async () => {
  const calls: unknown[] = [];
  render(
    <SliderTrack
      value={50}
      maximumValue={100}
      step={1}
      trackColor="grey"
      fillColor="black"
      onSlideStart={() => calls.push('start')}
      onChange={value => calls.push(value)}
      onSlideEnd={value => calls.push(`end ${value}`)}
    />,
  );
  const track = screen.getByRole('slider');
  fireEvent(track, 'layout', {nativeEvent: {layout: {width: 120}}});
  await act(async () => fireGestureHandler(getByGestureTestId('slider-drag'), [{x: 60}, {x: 70}, {x: 90}]));
  await act(async () => fireGestureHandler(getByGestureTestId('slider-tap'), [{x: 20}]));
  fireEvent(track, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
  expect(calls).toEqual(['start', 60, 80, 'end 80', 'start', 10, 'end 10', 'start', 55, 'end 55']);
});

describe('SegmentedControls', () => {
  // Each segment has its index as value, so `value={1}` selects 'Tab 1'.
  const segments = (count: number) =>
    Array.from({length: count}, (_, index) => (
      <SegmentedControls.Button key={index} text={`Tab ${index}`} value={index} />
    ));

  it('reports every press and marks the segment of its value as selected', async () => {
    const onChange = jest.fn();
    render(
      <SegmentedControls value={1} onChange={onChange}>
        {segments(3)}
      </SegmentedControls>,
    );
    await userEvent.press(screen.getByRole('tab', {name: 'Tab 1'}));
    await userEvent.press(screen.getByRole('tab', {name: 'Tab 2'}));
    expect(onChange.mock.calls).toEqual([[1], [2]]);
    expect(screen.getByRole('tab', {selected: true})).toHaveTextContent('Tab 1');
  });

  // 1 and 4 are the counts just outside the accepted range of 2 to 3.
  it.each([1, 4])('throws for %i segments, but only in development builds', count => {
    jest.spyOn(console, 'error').mockImplementation();
    const control = <SegmentedControls value={0}>{segments(count)}</SegmentedControls>;
    jest.replaceProperty(AppEnv, 'isDevelopment', true);
    expect(() => render(control)).toThrow('SegmentedPicker only supports 2-3 options.');
    // Outside development the same element must render all its segments instead of failing.
    jest.replaceProperty(AppEnv, 'isDevelopment', false);
    render(control);
    expect(screen.getAllByRole('tab')).toHaveLength(count);
    // Restores the console and the replaced `isDevelopment` before the next case.
    jest.restoreAllMocks();
  });
});
