import {getRegionForCoordinates} from './map/mapRegion';
import {metersPerSecondToMinutesPerKilometer, metersPerSecondToMinutesPerMile} from './pace';
import {getDuration, getPathDistance} from './track';

const place = (latitude: number, longitude = 25) => ({latitude, longitude});
/** Degrees of latitude in a kilometre. */
const KILOMETER = 1 / 111.195;

it.each([
  {speed: 2.9, perKilometer: '05:44', perMile: '09:14'},
  {speed: 1000 / 3700, perKilometer: '01:40', perMile: '39:13'},
  {speed: 10_000 / 3300, perKilometer: '05:30', perMile: '08:50'},
  {speed: 0, perKilometer: '00:00', perMile: '00:00'},
])('$speed m/s is a pace of $perKilometer', ({speed, perKilometer, perMile}) => {
  expect(metersPerSecondToMinutesPerKilometer(speed)).toBe(perKilometer);
  expect(metersPerSecondToMinutesPerMile(speed)).toBe(perMile);
});

it.each([
  {title: 'nothing', path: [], meters: 0},
  {title: 'one place', path: [place(60)], meters: 0},
  {title: 'a way there and back', path: [place(60), place(60 + KILOMETER), place(60)], meters: 2000},
  {title: 'a missing fix on the way', path: [place(60), place(0), place(60 + KILOMETER)], meters: 0},
  {title: 'a way around the globe’s seam', path: [place(60, 179.995), place(60, -179.995)], meters: 556},
])('measures $title', ({path, meters}) => {
  expect(getPathDistance(path)).toBeCloseTo(meters, 0);
});

it('counts whole seconds between pauses, and no time before the start', () => {
  const stretches = [
    {from: 1000, to: 4600},
    {from: 100_000, to: null},
  ];
  expect(getDuration(stretches, 100_500)).toBe(4);
  expect(getDuration(stretches, 99_000)).toBe(3);
});

describe('the region of', () => {
  const streets = {latitudeDelta: 0.009, longitudeDelta: 0.009};
  it.each([
    {title: 'no places', places: [], region: {latitude: 29.95539, longitude: 78.07513, ...streets}},
    {title: 'a missing fix', places: [place(0)], region: {latitude: 29.95539, longitude: 78.07513, ...streets}},
    {title: 'one place', places: [place(60)], region: {latitude: 60, longitude: 25, ...streets}},
    {
      title: 'several',
      places: [place(60, 24), place(62, 25), place(61, 28)],
      region: {latitude: 61, longitude: 26, latitudeDelta: 4, longitudeDelta: 8},
    },
  ])('$title', ({places, region}) => {
    expect(getRegionForCoordinates(places)).toEqual(region);
  });
});
