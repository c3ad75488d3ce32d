import type {ReactElement} from 'react';

export interface Coordinates {
  /** In degrees. */
  latitude: number;
  longitude: number;
}

/** The visible area: its centre, and its size in degrees. */
export interface MapRegion extends Coordinates {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapLine {
  path: readonly Coordinates[];
  color: string;
  width: number;
}

export interface MapMarker {
  id: string;
  coordinates: Coordinates;
  /** Centred on the coordinates. */
  content: ReactElement;
}

/** Memoise all values, because every new object updates the map. */
export interface LocationMapProps {
  /** The initial region. The user can move the map, and a new value moves it again. */
  region: MapRegion;
  lines?: readonly MapLine[];
  markers?: readonly MapMarker[];
  /** The URL of a map style. Without one, and while it loads, the background is plain. */
  styleUrl?: string;
}
