/*
 * Checks how StaticPage and WebFrame handle links and other URLs, without a real web view. The
 * mocked WebView renders nothing, so each test takes the props that the component passed to it and
 * calls the handlers as the native side would. The outcome shows in the returned booleans and in
 * the calls to `openLink` and `openExternal`.
 */
import {render, waitFor} from '@testing-library/react-native';
import {WebView, type WebViewProps} from 'react-native-webview';

import {StaticPage} from './staticPage';
import {WebFrame} from './webFrame';

jest.mock('react-native-webview', () => ({WebView: jest.fn(() => null)}));

const openLink = jest.fn();
const openExternal = jest.fn();
// Clears only the recorded calls. The WebView mock keeps its implementation, which returns null.
beforeEach(() => jest.clearAllMocks());

type Request = Parameters<NonNullable<WebViewProps['onShouldStartLoadWithRequest']>>[0];
type WindowRequest = Parameters<NonNullable<WebViewProps['onOpenWindow']>>[0];
/**
 * Reads the props of the latest render, so it throws if nothing has been rendered since the mocks
 * were cleared.
 */
const getProps = () => jest.mocked(WebView).mock.lastCall![0] as WebViewProps;

/** Android omits `isTopFrame`. */
const press = (url: string, request: Partial<Request> = {}) =>
  getProps().onShouldStartLoadWithRequest!({url, ...request} as Request);
const pressBlankTarget = (targetUrl: string) => getProps().onOpenWindow!({nativeEvent: {targetUrl}} as WindowRequest);

const page = {source: {uri: 'https://a.example'}, onOpenExternal: openExternal, onError: () => undefined};

it('StaticPage opens links outside the page, but loads embedded videos', () => {
  render(<StaticPage html="<p>Hello</p>" onOpenLink={openLink} />);
  expect(press('about:blank')).toBe(true);
  expect(press('https://video.example', {isTopFrame: false})).toBe(true);
  expect(openLink).not.toHaveBeenCalled();
  expect(press('https://b.example')).toBe(false);
  pressBlankTarget('https://c.example');
  expect(openLink.mock.calls).toEqual([['https://b.example'], ['https://c.example']]);
});

it('WebFrame follows web links and passes on other URLs', () => {
  render(<WebFrame {...page} />);
  expect(press('https://b.example')).toBe(true);
  expect(press('mailto:help@a.example')).toBe(false);
  // A frame can't open other apps: the request is refused, and the URL is missing from the calls
  // expected below.
  expect(press('ad:install', {isTopFrame: false})).toBe(false);
  pressBlankTarget('https://c.example');
  expect(openExternal.mock.calls).toEqual([['mailto:help@a.example'], ['https://c.example']]);
});

it('WebFrame displays embedded content in a frame, and reports an error if it can’t be reached', async () => {
  const onError = jest.fn();
  const fetchMock = jest.spyOn(global, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  render(<WebFrame {...page} source={{uri: 'https://a.example/?a=1&b="2"'}} onOpenLink={openLink} onError={onError} />);
  // The quotes in the URL must be escaped, or they would end the `src` attribute early.
  expect(getProps().source).toMatchObject({
    html: expect.stringContaining('<iframe src="https://a.example/?a=1&amp;b=&quot;2&quot;" sandbox=') as string,
  });
  expect(press('market://details?id=a')).toBe(false);
  expect(openExternal).not.toHaveBeenCalled();
  pressBlankTarget('https://c.example');
  expect(openLink.mock.calls).toEqual([['https://c.example']]);
  // The HEAD request rejects asynchronously, and WebFrame reports it as `String(error)`, which
  // puts "TypeError: " before the message.
  await waitFor(() => expect(onError).toHaveBeenCalledWith(expect.stringContaining('Network request failed')));
  fetchMock.mockRestore();
});
