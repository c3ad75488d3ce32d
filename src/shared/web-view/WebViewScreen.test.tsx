/*
 * Replaces `WebFrame` with a mock that renders nothing and checks the props `WebViewScreen` last
 * passed to it. `getFrameProps` has to be called again after each change, since it returns the
 * props of the latest render.
 */
import {act} from '@testing-library/react-native';

import {WebFrame} from '@/platform/webFrame';
import type {WebFrameProps} from '@/platform/webFrame.types';
import {renderScreen} from '@testing/renderScreen';

import {WebViewScreen} from './WebViewScreen';

jest.mock('@/platform/webFrame', () => ({WebFrame: jest.fn(() => null)}));

const getFrameProps = () => jest.mocked(WebFrame).mock.lastCall?.[0] as WebFrameProps;

// The PDF case needs `IS_ANDROID` to be true, as other platforms load the URL itself. Without the
// encoding, `&expires=2` would become a parameter of the viewer and be lost from the file's URL.
it.each([
  [
    'a web page directly',
    {uri: 'https://a.example/x?y=1&z=2', uriType: 'webpage'},
    /^https:\/\/a\.example\/x\?y=1&z=2$/,
  ],
  [
    'a PDF in the PDF viewer, with its URL encoded',
    {uri: 'https://a.example/x.pdf?signature=1&expires=2', uriType: 'pdf'},
    /\?file=https%3A%2F%2Fa\.example%2Fx\.pdf%3Fsignature%3D1%26expires%3D2$/,
  ],
])('loads %s', async (_, params, address) => {
  await renderScreen(WebViewScreen, {params, account: null});
  expect(getFrameProps().source).toMatchObject({uri: expect.stringMatching(address) as string});
});

it('shows the error page for an unsafe URL or a page that fails to load', async () => {
  const errorPage = {html: expect.stringContaining('Something went wrong') as string};
  await renderScreen(WebViewScreen, {params: {uri: 'javascript:alert(1)', uriType: 'webpage'}, account: null});
  expect(getFrameProps().source).toEqual(errorPage);

  await renderScreen(WebViewScreen, {params: {uri: 'https://a.example', uriType: 'webpage'}, account: null});
  // The frame reports the failure through its prop, and `act` applies the new source.
  act(() => getFrameProps().onError('No network'));
  expect(getFrameProps().source).toEqual(errorPage);
});
