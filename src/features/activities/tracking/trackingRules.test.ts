/*
 * Checks the pure calculations behind the tracker: pace texts, path distance, duration and the map
 * region. Each works on plain numbers and positions, so the tests need no screen, clock or
 * storage.
 */
import {getRegionForCoordinates} from './map/mapRegion';
import {metersPerSecondToMinutesPerKilometer, metersPerSecondToMinutesPerMile} from './pace';
import {getDuration, getPathDistance} from './track';

const position = (latitude: number, longitude = 25) => ({latitude, longitude});
/** Degrees of latitude per kilometre. */
const KILOMETER = 1 / 111.195;

// Fractions of a second are cut off: at 2.9 m/s a kilometre takes 344.8 seconds, shown as 05:44.
// Whole hours aren't shown, so 3700 seconds become 01:40. Standing still gives 00:00 instead of a
// division by zero.
it.each([
  {speed: 2.9, perKilometer: '05:44', perMile: '09:14'},
  {speed: 1000 / 3700, perKilometer: '01:40', perMile: '39:13'},
  {speed: 10_000 / 3300, perKilometer: '05:30', perMile: '08:50'},
  {speed: 0, perKilometer: '00:00', perMile: '00:00'},
])('$speed m/s is a pace of $perKilometer per km', ({speed, perKilometer, perMile}) => {
  expect(metersPerSecondToMinutesPerKilometer(speed)).toBe(perKilometer);
  expect(metersPerSecondToMinutesPerMile(speed)).toBe(perMile);
});

// Both steps next to the missing fix count as 0, and the positions around it aren't joined. Across
// the meridian, the longitudes differ by 359.99°, but the sine makes that equal to 0.01°, which is
// 556 metres at 60° latitude.
it.each([
  {title: 'an empty path', path: [], meters: 0},
  {title: 'a single position', path: [position(60)], meters: 0},
  {title: 'a path to a point and back', path: [position(60), position(60 + KILOMETER), position(60)], meters: 2000},
  {title: 'a path with a missing GPS fix', path: [position(60), position(0), position(60 + KILOMETER)], meters: 0},
  {title: 'a path across the 180th meridian', path: [position(60, 179.995), position(60, -179.995)], meters: 556},
])('getPathDistance measures $title', ({path, meters}) => {
  expect(getPathDistance(path)).toBeCloseTo(meters, 0);
});

// The segments are added up before rounding: 3600 + 500 ms give 4 seconds. With a clock before the
// start of the open segment, that segment counts as 0 and 3600 ms give 3.
it('getDuration counts whole seconds between pauses, and none before the start', () => {
  const segments = [
    {from: 1000, to: 4600},
    {from: 100_000, to: null},
  ];
  expect(getDuration(segments, 100_500)).toBe(4);
  expect(getDuration(segments, 99_000)).toBe(3);
});

// Several positions are centred in their bounding box, and the region is twice as large as the
// box: latitudes from 60 to 62 give a centre of 61 and a delta of 4.
describe('getRegionForCoordinates', () => {
  const streets = {latitudeDelta: 0.009, longitudeDelta: 0.009};
  it.each([
    {
      title: 'falls back to a default without positions',
      positions: [],
      region: {latitude: 29.95539, longitude: 78.07513, ...streets},
    },
    {
      title: 'falls back to a default for a missing GPS fix',
      positions: [position(0)],
      region: {latitude: 29.95539, longitude: 78.07513, ...streets},
    },
    {
      title: 'shows the streets around a single position',
      positions: [position(60)],
      region: {latitude: 60, longitude: 25, ...streets},
    },
    {
      title: 'shows several positions',
      positions: [position(60, 24), position(62, 25), position(61, 28)],
      region: {latitude: 61, longitude: 26, latitudeDelta: 4, longitudeDelta: 8},
    },
  ])('$title', ({positions, region}) => {
    expect(getRegionForCoordinates(positions)).toEqual(region);
  });
});
