/*
 * Defines the tracker's icons on a 24-unit grid and a larger illustration of a route on a map, all
 * as SVG path data.
 */
import {createIcon, outlined} from '@/ui/icons/createIcon';
import {createIllustration, line, shade, tint} from '@/ui/illustrations/createIllustration';

export const PaceIcon = createIcon(
  24,
  outlined('M4.5 18a9 9 0 1 1 15 0M12 13.5l3.5-4.5M12 6.5v-1.5M5 13.5h1.5M17.5 13.5h1.5'),
);

export const CaloriesIcon = createIcon(
  24,
  outlined('M12.5 3c.5 3.5 5 5.5 5 11a5.5 5.5 0 0 1-11 0c0-2.5 1-4 2.2-5.2c.3 1.5 1 2.3 1.8 2.6c-.3-3.2.5-6.2 2-8.4z'),
);

/**
 * A filled square from 5 to 19 on both axes, with corners of radius 2.
 */
export const StopIcon = createIcon(24, {
  d: 'M7 5h10a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2h-10a2 2 0 0 1-2-2v-10a2 2 0 0 1 2-2z',
});

/**
 * A folded map with three panels, a winding route and a pin. The top edge of the map's outline is
 * left open between x = 117.5 and x = 138, so that it doesn't run through the pin, whose tip is at
 * (126, 56).
 */
export const RouteIllustration = createIllustration(
  176,
  128,
  shade('M14 50l48-16v74l-48 14zM114 48l48-16v74l-48 14z'),
  tint('M62 34l52 14v72l-52-12z'),
  line('M117.5 46.8l-3.5 1.2l-52-14l-48 16v72l48-14l52 12l48-14v-74l-24 8M62 34v74M114 48v72'),
  line('M30 100c12 2 14-12 26-12s14 12 28 8c18-5 30-16 42-37', 2),
  shade('M126 10a16 16 0 0 1 16 16c0 12-16 30-16 30s-16-18-16-30a16 16 0 0 1 16-16z'),
  line(
    'M126 10a16 16 0 0 1 16 16c0 12-16 30-16 30s-16-18-16-30a16 16 0 0 1 16-16zM120 26a6 6 0 1 0 12 0a6 6 0 1 0-12 0',
  ),
);
