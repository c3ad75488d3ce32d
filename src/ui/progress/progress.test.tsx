/*
 * Tests the timing of the progress bar's animation and the segment widths of the stepper. For the
 * bar, the tests advance Jest's fake clock and read the animated style in between. The stepper
 * isn't animated, so its rendered styles are read directly.
 */
import {act, render, screen} from '@testing-library/react-native';
import {StyleSheet} from 'react-native';
import {getAnimatedStyle} from 'react-native-reanimated';

import {ProgressBar} from './ProgressBar';
import {Stepper} from './Stepper';

describe('ProgressBar', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // Looks for the host node with the animated style; nodes of React components are skipped, as
  // their `type` isn't a string. `parseFloat` drops a unit such as `%`, so widths can be compared
  // as numbers.
  const filled = () => {
    const bar = screen
      .getByRole('progressbar')
      .find(node => typeof node.type === 'string' && 'jestAnimatedStyle' in node.props);
    const {width, opacity} = getAnimatedStyle(bar as never);
    return {width: parseFloat(String(width)), opacity};
  };

  it('takes 20 ms per percent', () => {
    render(<ProgressBar progress={20} />);
    expect(filled()).toEqual({width: 20, opacity: 1});
    screen.rerender(<ProgressBar progress={70} />);
    // From 20 to 70 takes 50 × 20 = 1000 ms, so the bar is about halfway here.
    act(() => jest.advanceTimersByTime(500));
    // A precision of -1 accepts a difference of less than 5, which leaves room for frame timing.
    expect(filled().width).toBeCloseTo(45, -1);
    act(() => jest.advanceTimersByTime(550));
    expect(filled().width).toBe(70);
  });

  it('shrinks before it fades out at 0, and reappears immediately above 0', () => {
    render(<ProgressBar progress={50} />);
    screen.rerender(<ProgressBar progress={0} />);
    // Shrinking from 50 takes 1000 ms, so at 950 ms the bar must still be opaque.
    act(() => jest.advanceTimersByTime(950));
    expect(filled().opacity).toBe(1);
    act(() => jest.advanceTimersByTime(200));
    // The width ends at 0.5 instead of 0, so it is the opacity that hides the bar.
    expect(filled()).toEqual({width: 0.5, opacity: 0});
    screen.rerender(<ProgressBar progress={50} />);
    act(() => jest.advanceTimersByTime(50));
    expect(filled().opacity).toBe(1);
  });
});

// An explicit `undefined` triggers the component's defaults, so the first case covers step 0. The
// last one goes beyond the four segments.
it.each([
  {currentStep: undefined, currentStepProgress: undefined, widths: ['0%', '0%', '0%', '0%']},
  {currentStep: 2, currentStepProgress: undefined, widths: ['100%', '100%', '0%', '0%']},
  {currentStep: 2, currentStepProgress: 0.5, widths: ['100%', '50%', '0%', '0%']},
  {currentStep: 5, currentStepProgress: 0.5, widths: ['100%', '100%', '100%', '100%']},
])(
  'Stepper fills its segments to $widths at step $currentStep with progress $currentStepProgress',
  ({widths, ...step}) => {
    render(<Stepper steps={4} {...step} />);
    // The radius of 2 matches the segment's container and its filled part, which therefore
    // alternate in the result. Changing either radius in the stepper breaks this selection.
    const parts = screen
      .getByRole('progressbar')
      .findAll(node => typeof node.type === 'string' && StyleSheet.flatten(node.props.style)?.borderRadius === 2);
    // Each segment is a background followed by its filled part.
    const filled = parts.filter((_, index) => index % 2 === 1);
    expect(filled.map(part => StyleSheet.flatten(part.props.style).width)).toEqual(widths);
  },
);
