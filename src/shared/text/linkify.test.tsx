/*
 * Tests the link detection on its own, then `Linkify` in a rendered text, including a press on the
 * link.
 */
import {fireEvent, render, screen, waitFor} from '@testing-library/react-native';

import {browser} from '@/platform/browser';
import {Text} from '@/ui';

import {findLinks} from './findLinks';
import {Linkify} from './Linkify';

// A link is written as text>href, other parts as they are. The full stop after a URL stays outside
// the link.
it.each([
  ['See https://vexia.example/a?b=1.', ['See ', 'https://vexia.example/a?b=1>https://vexia.example/a?b=1', '.']],
  [
    'www.vexia.com, or anna@vexia.com',
    ['www.vexia.com>http://www.vexia.com', ', or ', 'anna@vexia.com>mailto:anna@vexia.com'],
  ],
  ['At 10:30 I did 3.5 km. Then:nothing', ['At 10:30 I did 3.5 km. Then:nothing']],
  ['javascript:alert(1)', ['javascript:alert(1)']],
])('finds the links in "%s"', (text, parts) => {
  expect(findLinks(text).map(part => (part.href ? `${part.text}>${part.href}` : part.text))).toEqual(parts);
});

it('makes URLs clickable, including those in nested texts', async () => {
  const open = jest.spyOn(browser, 'open').mockResolvedValue();
  render(
    <Text>
      <Linkify>
        Hi <Text>Anna, see https://vexia.example</Text>
      </Linkify>
    </Text>,
  );
  // The words are readable before the parser has loaded.
  expect(screen.getByText('Hi Anna, see https://vexia.example')).toBeVisible();
  // Waits for the dynamic import and the render that follows it.
  fireEvent.press(await screen.findByRole('link', {name: 'https://vexia.example'}));
  await waitFor(() => expect(open).toHaveBeenCalledWith('https://vexia.example'));
  // Adding links must not change the words.
  expect(screen.getByText('Hi Anna, see https://vexia.example')).toBeVisible();
});
