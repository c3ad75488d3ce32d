/*
 * Takes the viewer through a failed load, a retry and a successful load by firing the image events
 * by hand. The progress indicator tells which state it is in.
 */
import {fireEvent, screen} from '@testing-library/react-native';

import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ImageViewer} from './ImageViewer';

it('shows an error and reloads the image on "Try again"', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  await renderScreen(() => <ImageViewer uri="https://media.test/plan.jpg" alt="Plan" isOpen onClose={jest.fn()} />);
  // A function, because the element has to be looked up again after the retry.
  const picture = () => screen.getByLabelText('Plan', {exact: true});
  expect(await screen.findByLabelText('progress')).toBeOnTheScreen();
  const first = picture();
  fireEvent(first, 'error', {nativeEvent: {error: 'No network'}});
  expect(screen.queryByLabelText('progress')).toBeNull();
  await press('Try again');
  expect(screen.getByLabelText('progress')).toBeOnTheScreen();
  // A different element shows that the image itself was mounted again, not just the indicator.
  expect(picture()).not.toBe(first);
  fireEvent(picture(), 'load', {nativeEvent: {source: {width: 4, height: 3}}});
  expect(screen.queryByLabelText('progress')).toBeNull();
});
