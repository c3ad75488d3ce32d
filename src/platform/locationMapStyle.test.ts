import {renderHook, waitFor} from '@testing-library/react-native';

import {useMapStyle} from './locationMapStyle';

const URL = 'https://tiles.test/style.json';
const lines = [{places: [{latitude: 60, longitude: 25}], color: 'black', width: 4}];
const tiles = {version: 8, sources: {streets: {type: 'vector'}}, layers: [{id: 'streets'}]};
const layersOf = ({style}: ReturnType<typeof useMapStyle>) => style.layers.map(({id}) => id);

it.each([
  {title: 'a map without tiles', url: undefined, layers: ['ground', 'line-0']},
  {title: 'one whose tiles are there', url: URL, answer: Response.json(tiles), layers: ['streets', 'line-0']},
  {title: 'one whose tiles fail', url: URL, answer: new Response('', {status: 500}), layers: ['ground', 'line-0']},
])('shows the route on $title, at once', async ({url, answer, layers}) => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  globalThis.fetch = async () => answer!;
  const {result} = renderHook(() => useMapStyle(url, lines));
  expect(layersOf(result.current)).toEqual(['ground', 'line-0']);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(layersOf(result.current)).toEqual(layers);
  expect(result.current.style.sources['line-0']).toMatchObject({data: {coordinates: [[25, 60]]}});
});
