import 'maplibre-gl/dist/maplibre-gl.css';

import {Map, Marker} from 'maplibre-gl';
import {useCallback, useEffect, useRef, useState} from 'react';
import {createPortal} from 'react-dom';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import type {LocationMapProps, MapMarker} from './locationMap.types';
import {MAX_ZOOM, PADDING, toBounds, useMapStyle} from './locationMapStyle';

const NONE: never[] = [];
/** Removing a map can block the page while it is still rendering. The delay keeps closing the screen fast. */
const REMOVE_DELAY_MS = 500;

export function LocationMap({region, lines = NONE, markers = NONE, styleUrl}: LocationMapProps) {
  const {style, isLoading} = useMapStyle(styleUrl, lines);
  const [map, setMap] = useState<Map>();
  const currentStyle = useRef(style);

  const createMap = useCallback((container: HTMLDivElement) => {
    let created: Map;
    try {
      created = new Map({
        container,
        style,
        bounds: toBounds(region),
        fitBoundsOptions: {padding: PADDING},
        maxZoom: MAX_ZOOM,
        attributionControl: styleUrl ? {compact: true} : false,
      });
    } catch (error) {
      console.warn(error); // the browser doesn't support WebGL
      return;
    }
    // Tiles can be missing. Without a listener, the map logs each of them as an error.
    created.on('error', ({error}) => console.warn(error));
    setMap(created);
    return () => void setTimeout(() => created.remove(), REMOVE_DELAY_MS);
    // oxlint-disable-next-line react/exhaustive-deps -- the effects below apply later changes
  }, []);

  useEffect(() => {
    // The map was created with the first style. Don't set it again.
    if (!map || currentStyle.current === style) return;
    currentStyle.current = style;
    map.setStyle(style, {diff: false});
  }, [map, style]);
  useEffect(() => void map?.fitBounds(toBounds(region), {padding: PADDING, animate: false}), [map, region]);

  return (
    <View style={StyleSheet.absoluteFill}>
      <div ref={createMap} style={{position: 'absolute', inset: 0}} />
      {map && markers.map(marker => <MarkerPortal key={marker.id} map={map} {...marker} />)}
      {isLoading && <ActivityIndicator style={StyleSheet.absoluteFill} pointerEvents="none" />}
    </View>
  );
}

function MarkerPortal({map, coordinates, content}: MapMarker & {map: Map}) {
  // By default, the map makes markers accessible as buttons, although they do nothing.
  const [element] = useState(() => Object.assign(document.createElement('div'), {ariaHidden: 'true'}));
  useEffect(() => {
    const marker = new Marker({element}).setLngLat([coordinates.longitude, coordinates.latitude]).addTo(map);
    return () => void marker.remove();
  }, [map, element, coordinates]);
  return createPortal(content, element);
}
