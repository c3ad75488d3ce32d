import type {ReactElement} from 'react';

export interface Place {
  /** Degrees */
  latitude: number;
  longitude: number;
}

/** What a map shows: its centre, and how many degrees it spans. */
export interface MapRegion extends Place {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapLine {
  places: readonly Place[];
  color: string;
  width: number;
}

export interface MapMarker {
  id: string;
  place: Place;
  /** Stands with its centre on the place. */
  drawing: ReactElement;
}

/** Keep the values stable: each new one is given to the map. */
export interface LocationMapProps {
  /** Where the map opens. A new region moves it there; in between it is the user's to move. */
  region: MapRegion;
  lines?: readonly MapLine[];
  markers?: readonly MapMarker[];
  /** The address of a map style. Without one, or until it has come, lines and markers stand on a plain ground. */
  styleUrl?: string;
}
