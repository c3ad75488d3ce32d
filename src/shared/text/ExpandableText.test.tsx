/*
 * Checks that the toggle button appears only for the long text and that its label follows each
 * press.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {ExpandableText} from './ExpandableText';

it('doesn’t collapse a short text', () => {
  render(<ExpandableText expandableText="Keep your back straight." />);
  expect(screen.getByText('Keep your back straight.')).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
});

it('expands and collapses a long text', () => {
  // 25 characters and 4 words, 20 times: 500 characters and 80 words, over both limits of
  // `isShortText`.
  render(<ExpandableText expandableText={'Keep your back straight. '.repeat(20)} />);
  fireEvent.press(screen.getByRole('button', {name: 'Show more'}));
  fireEvent.press(screen.getByRole('button', {name: 'Show less'}));
  expect(screen.getByRole('button', {name: 'Show more'})).toBeTruthy();
});
