import 'maplibre-gl/dist/maplibre-gl.css';

import {Map, Marker} from 'maplibre-gl';
import {useCallback, useEffect, useRef, useState} from 'react';
import {createPortal} from 'react-dom';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import type {LocationMapProps, MapMarker} from './locationMap.types';
import {MAX_ZOOM, PADDING, toBounds, useMapStyle} from './locationMapStyle';

const NOTHING: never[] = [];
/** A map that is taken apart waits for all that it still draws, and whoever leaves it would wait too. */
const CLEARED_AFTER_MS = 500;

/** A map that fills its container. */
export function LocationMap({region, lines = NOTHING, markers = NOTHING, styleUrl}: LocationMapProps) {
  const {style, isLoading} = useMapStyle(styleUrl, lines);
  const [map, setMap] = useState<Map>();
  const shownStyle = useRef(style);

  const attach = useCallback((container: HTMLDivElement) => {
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
      console.warn(error); // a browser that can't draw in 3D
      return;
    }
    // Missing tiles leave gaps; without a listener the map calls each of them an error of the page.
    created.on('error', ({error}) => console.warn(error));
    setMap(created);
    return () => void setTimeout(() => created.remove(), CLEARED_AFTER_MS);
    // oxlint-disable-next-line react/exhaustive-deps -- the effects below bring what comes later
  }, []);

  useEffect(() => {
    // The map was made with the first one, and may still be busy with it.
    if (!map || shownStyle.current === style) return;
    shownStyle.current = style;
    map.setStyle(style, {diff: false});
  }, [map, style]);
  useEffect(() => void map?.fitBounds(toBounds(region), {padding: PADDING, animate: false}), [map, region]);

  return (
    <View style={StyleSheet.absoluteFill}>
      <div ref={attach} style={{position: 'absolute', inset: 0}} />
      {map && markers.map(marker => <PlacedMarker key={marker.id} map={map} {...marker} />)}
      {isLoading && <ActivityIndicator style={StyleSheet.absoluteFill} pointerEvents="none" />}
    </View>
  );
}

function PlacedMarker({map, place, drawing}: MapMarker & {map: Map}) {
  // The map would make it a button that does nothing, with an English name.
  const [element] = useState(() => Object.assign(document.createElement('div'), {ariaHidden: 'true'}));
  useEffect(() => {
    const marker = new Marker({element}).setLngLat([place.longitude, place.latitude]).addTo(map);
    return () => void marker.remove();
  }, [map, element, place]);
  return createPortal(drawing, element);
}
