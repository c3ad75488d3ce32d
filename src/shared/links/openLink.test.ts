/*
 * Checks which opener a link reaches, with both methods of the shared `browser` object replaced by
 * mocks. Nothing is really opened, and the recorded calls show the choice.
 */
import {browser} from '@/platform/browser';

import {openLink} from './openLink';

const inApp = jest.spyOn(browser, 'open');
const system = jest.spyOn(browser, 'openWithSystem');

// The reset also drops the rejection that the last test sets up, and both openers succeed again by
// default.
beforeEach(() => {
  inApp.mockReset().mockResolvedValue();
  system.mockReset().mockResolvedValue();
});

it.each([
  ['https://vexia.example', inApp],
  ['HTTP://vexia.example', inApp],
  ['mailto:coach@vexia.example', system],
  ['tel:+4512345678', system],
  ['sms:+4512345678', system],
  ['vexia://?type=benefits', system],
  ['geo:55.67,12.56?q=Gym', system],
  ['whatsapp://send?phone=4512345678', system],
  ['zoommtg://zoom.us/join?confno=1', system],
])('opens %s', async (link, opener) => {
  await openLink(link);
  expect(opener).toHaveBeenCalledWith(link);
  // A total of one call proves that the other opener stayed unused, so a web link that opened in
  // the app isn't opened again by the system.
  expect(inApp.mock.calls.length + system.mock.calls.length).toBe(1);
});

// The second case hides its scheme behind a space and a line break, and the last two have no
// scheme.
it.each([
  'javascript:alert(1)',
  ' java\nscript:alert(1)',
  'FILE:///etc/hosts',
  'content://com.android.contacts/contacts/1',
  'data:text/html,<script>alert(1)</script>',
  'intent://scan/#Intent;scheme=zxing;end',
  'no link',
  '',
])('refuses to open %j', async link => {
  await expect(openLink(link)).rejects.toThrow();
  expect(inApp).not.toHaveBeenCalled();
  expect(system).not.toHaveBeenCalled();
});

it('opens a web link with the system if there is no in-app browser', async () => {
  inApp.mockRejectedValue(new Error('No browser'));
  await openLink('https://vexia.example');
  expect(system).toHaveBeenCalledWith('https://vexia.example');
});
