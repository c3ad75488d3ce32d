/*
 * Shows a native map with lines and markers. The lines are part of the style from useMapStyle, so
 * a change to them reaches the map through mapStyle, while markers are rendered as children. The
 * first region sets up the camera, and later ones move it through the ref.
 */
import {Camera, type CameraRef, Map, type MapProps, Marker} from '@maplibre/maplibre-react-native';
import {useEffect, useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import type {LocationMapProps} from './locationMap.types';
import {MAX_ZOOM, PADDING, toBounds, useMapStyle} from './locationMapStyle';

/**
 * One shared array keeps the default identical between renders. A new one each time would make
 * useMapStyle rebuild the style on every render.
 */
const NONE: never[] = [];

export function LocationMap({region, lines = NONE, markers = NONE, styleUrl}: LocationMapProps) {
  const {style, isLoading} = useMapStyle(styleUrl, lines);
  const camera = useRef<CameraRef>(null);
  const [firstRegion] = useState(region);

  useEffect(() => {
    // The camera already starts at the first region, so only a different object moves it.
    if (region !== firstRegion) camera.current?.fitBounds(toBounds(region), {padding: PADDING});
  }, [region, firstRegion]);

  return (
    <View style={StyleSheet.absoluteFill}>
      {/* The cast is needed because the two map packages use different versions of the type. */}
      <Map
        mapStyle={style as MapProps['mapStyle']}
        touchPitch
        logo={false}
        compass={false}
        attribution={styleUrl !== undefined}
      >
        <Camera ref={camera} maxZoom={MAX_ZOOM} initialViewState={{bounds: toBounds(firstRegion), padding: PADDING}} />
        {markers.map(({id, coordinates, content}) => (
          <Marker key={id} id={id} lngLat={[coordinates.longitude, coordinates.latitude]}>
            {content}
          </Marker>
        ))}
      </Map>
      {isLoading && <ActivityIndicator style={StyleSheet.absoluteFill} pointerEvents="none" />}
    </View>
  );
}
