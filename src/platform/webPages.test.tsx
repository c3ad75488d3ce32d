import {render, waitFor} from '@testing-library/react-native';
import {WebView, type WebViewProps} from 'react-native-webview';

import {StaticPage} from './staticPage';
import {WebFrame} from './webFrame';

jest.mock('react-native-webview', () => ({WebView: jest.fn(() => null)}));

const openLink = jest.fn();
const openOther = jest.fn();
beforeEach(() => jest.clearAllMocks());

type Request = Parameters<NonNullable<WebViewProps['onShouldStartLoadWithRequest']>>[0];
type WindowRequest = Parameters<NonNullable<WebViewProps['onOpenWindow']>>[0];
const shown = () => jest.mocked(WebView).mock.lastCall![0] as WebViewProps;

/** Android leaves out which frame it asks for. */
const press = (url: string, request: Partial<Request> = {}) =>
  shown().onShouldStartLoadWithRequest!({url, ...request} as Request);
const pressForWindow = (targetUrl: string) => shown().onOpenWindow!({nativeEvent: {targetUrl}} as WindowRequest);

const page = {source: {uri: 'https://a.example'}, onOpenOther: openOther, onError: () => undefined};

it('opens the links of a static page outside it, and leaves its videos alone', () => {
  render(<StaticPage html="<p>Hello</p>" onOpenLink={openLink} />);
  expect(press('about:blank')).toBe(true);
  expect(press('https://video.example', {isTopFrame: false})).toBe(true);
  expect(openLink).not.toHaveBeenCalled();
  expect(press('https://b.example')).toBe(false);
  pressForWindow('https://c.example');
  expect(openLink.mock.calls).toEqual([['https://b.example'], ['https://c.example']]);
});

it('follows the links of a web page, and hands on what is none', () => {
  render(<WebFrame {...page} />);
  expect(press('https://b.example')).toBe(true);
  expect(press('mailto:help@a.example')).toBe(false);
  expect(press('ad:install', {isTopFrame: false})).toBe(false);
  pressForWindow('https://c.example');
  expect(openOther.mock.calls).toEqual([['mailto:help@a.example'], ['https://c.example']]);
});

it('shows a page that is a part of something else in a frame, and finds out itself whether it can be had', async () => {
  const onError = jest.fn();
  const ask = jest.spyOn(global, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  render(<WebFrame {...page} source={{uri: 'https://a.example/?a=1&b="2"'}} onOpenLink={openLink} onError={onError} />);
  expect(shown().source).toMatchObject({
    html: expect.stringContaining('<iframe src="https://a.example/?a=1&amp;b=&quot;2&quot;" sandbox=') as string,
  });
  pressForWindow('https://c.example');
  expect(openLink.mock.calls).toEqual([['https://c.example']]);
  await waitFor(() => expect(onError).toHaveBeenCalledWith(expect.stringContaining('Network request failed')));
  ask.mockRestore();
});
