/*
 * Tests that useMapStyle returns a usable style while loading, after loading, after a failure and
 * without a URL. Each case compares the layer ids on the first render and again once isLoading is
 * false.
 */
import {renderHook, waitFor} from '@testing-library/react-native';

import {useMapStyle} from './locationMapStyle';

const URL = 'https://tiles.test/style.json';
const lines = [{path: [{latitude: 60, longitude: 25}], color: 'black', width: 4}];
const tiles = {version: 8, sources: {streets: {type: 'vector'}}, layers: [{id: 'streets'}]};
const getLayerIds = ({style}: ReturnType<typeof useMapStyle>) => style.layers.map(({id}) => id);

it.each([
  {title: 'a map without a style URL', url: undefined, layers: ['ground', 'line-0']},
  {title: 'a map with a style URL', url: URL, response: Response.json(tiles), layers: ['streets', 'line-0']},
  {
    title: 'a map whose style fails to load',
    url: URL,
    response: new Response('', {status: 500}),
    layers: ['ground', 'line-0'],
  },
])('shows the route immediately on $title', async ({url, response, layers}) => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  // The response is undefined only in the case without a URL, where the hook returns before it
  // calls fetch.
  globalThis.fetch = async () => response!;
  const {result} = renderHook(() => useMapStyle(url, lines));
  expect(getLayerIds(result.current)).toEqual(['ground', 'line-0']);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(getLayerIds(result.current)).toEqual(layers);
  // GeoJSON puts the longitude first, so latitude 60 and longitude 25 become [25, 60].
  expect(result.current.style.sources['line-0']).toMatchObject({data: {coordinates: [[25, 60]]}});
});
