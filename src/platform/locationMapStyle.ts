import type {StyleSpecification} from 'maplibre-gl';
import {useEffect, useMemo, useState} from 'react';

import type {MapLine, MapRegion} from './locationMap.types';

const PLAIN: StyleSpecification = {
  version: 8,
  sources: {},
  layers: [{id: 'ground', type: 'background', paint: {'background-color': '#eceee9'}}],
};

/** The lines are part of the style, over all else: so they are there as soon as any style is. */
function drawLines(style: StyleSpecification, lines: readonly MapLine[]): StyleSpecification {
  const named = lines.map((line, index) => ({...line, id: `line-${index}`}));
  const sources = named.map(({id, places}): [string, StyleSpecification['sources'][string]] => {
    const coordinates = places.map(({latitude, longitude}) => [longitude, latitude]);
    return [id, {type: 'geojson', data: {type: 'LineString', coordinates}}];
  });
  return {
    ...style,
    sources: {...style.sources, ...Object.fromEntries(sources)},
    layers: [
      ...style.layers,
      ...named.map(({id, color, width}) => ({
        id,
        source: id,
        type: 'line' as const,
        layout: {'line-cap': 'round' as const, 'line-join': 'round' as const},
        paint: {'line-color': color, 'line-width': width},
      })),
    ],
  };
}

/** Fetched here and not by the map, which would show nothing at all while it can't get its style. */
export function useMapStyle(url: string | undefined, lines: readonly MapLine[]) {
  const [tiles, setTiles] = useState<StyleSpecification>();
  const [isLoading, setIsLoading] = useState(Boolean(url));
  useEffect(() => {
    if (!url) return;
    const request = new AbortController();
    fetch(url, {signal: request.signal})
      .then(async response => {
        if (!response.ok) throw new Error(`The map style answers ${response.status}`);
        setTiles((await response.json()) as StyleSpecification);
      })
      // The plain ground stays.
      .catch((error: unknown) => {
        if (!request.signal.aborted) console.warn(error);
      })
      .finally(() => setIsLoading(false));
    return () => request.abort();
  }, [url]);
  const style = useMemo(() => drawLines(tiles ?? PLAIN, lines), [tiles, lines]);
  return {style, isLoading};
}

/** Nearer than this, a map has nothing more to show. */
export const MAX_ZOOM = 17;
/** In points: the map's owner is named at the bottom. */
export const PADDING = {top: 0, right: 0, bottom: 20, left: 0};

/** West, south, east, north. */
export const toBounds = ({
  latitude,
  longitude,
  latitudeDelta,
  longitudeDelta,
}: MapRegion): [number, number, number, number] => [
  longitude - longitudeDelta / 2,
  latitude - latitudeDelta / 2,
  longitude + longitudeDelta / 2,
  latitude + latitudeDelta / 2,
];
