import type {StyleSpecification} from 'maplibre-gl';
import {useEffect, useMemo, useState} from 'react';

import type {MapLine, MapRegion} from './locationMap.types';

const PLAIN_STYLE: StyleSpecification = {
  version: 8,
  sources: {},
  layers: [{id: 'ground', type: 'background', paint: {'background-color': '#eceee9'}}],
};

/** Adds the lines to the style itself, so they are visible immediately, above everything else. */
function addLines(style: StyleSpecification, lines: readonly MapLine[]): StyleSpecification {
  const linesWithIds = lines.map((line, index) => ({...line, id: `line-${index}`}));
  const sources = linesWithIds.map(({id, path}): [string, StyleSpecification['sources'][string]] => {
    const coordinates = path.map(({latitude, longitude}) => [longitude, latitude]);
    return [id, {type: 'geojson', data: {type: 'LineString', coordinates}}];
  });
  return {
    ...style,
    sources: {...style.sources, ...Object.fromEntries(sources)},
    layers: [
      ...style.layers,
      ...linesWithIds.map(({id, color, width}) => ({
        id,
        source: id,
        type: 'line' as const,
        layout: {'line-cap': 'round' as const, 'line-join': 'round' as const},
        paint: {'line-color': color, 'line-width': width},
      })),
    ],
  };
}

/** Loads the style here, because the map would stay empty if it failed to load its style itself. */
export function useMapStyle(url: string | undefined, lines: readonly MapLine[]) {
  const [loadedStyle, setLoadedStyle] = useState<StyleSpecification>();
  const [isLoading, setIsLoading] = useState(Boolean(url));
  useEffect(() => {
    if (!url) return;
    const request = new AbortController();
    fetch(url, {signal: request.signal})
      .then(async response => {
        if (!response.ok) throw new Error(`Loading the map style failed with status ${response.status}`);
        setLoadedStyle((await response.json()) as StyleSpecification);
      })
      // Keep the plain background.
      .catch((error: unknown) => {
        if (!request.signal.aborted) console.warn(error);
      })
      .finally(() => setIsLoading(false));
    return () => request.abort();
  }, [url]);
  const style = useMemo(() => addLines(loadedStyle ?? PLAIN_STYLE, lines), [loadedStyle, lines]);
  return {style, isLoading};
}

/** Map tiles have no more detail beyond this level. */
export const MAX_ZOOM = 17;
/** In points. Leaves space for the attribution at the bottom. */
export const PADDING = {top: 0, right: 0, bottom: 20, left: 0};

/** Returns west, south, east, north. */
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
