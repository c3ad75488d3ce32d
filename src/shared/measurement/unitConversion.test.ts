/*
 * Pins the conversion factors, the errors and the round trip of `measureConverter`, so that a
 * changed factor shows up here.
 */
import {measureConverter, type MeasureUnit} from './unitConversion';

describe('measureConverter', () => {
  it.each<[number, MeasureUnit, MeasureUnit, number]>([
    [5000, 'm', 'mi', 3.1068560606060607],
    [1, 'km', 'mi', 0.6213712121212122],
    [1, 'mi', 'km', 1.6093439485009937],
    [1, 'cm', 'in', 0.3937008],
    [1, 'kg', 'lb', 2.2046244201837775],
    [1, 'lb', 'kg', 0.453592],
    [1, 'm/s', 'mph', 2.2369362920544025],
    [1, 'm/s', 'km/h', 3.6],
    [3, 'tsp', 'Tbs', 1],
    [90, 'min', 'h', 1.5],
    [8, 'oz', 'lb', 0.5],
  ])('converts %s %s to %s', (value, from, to, result) => {
    // 14 digits are strict enough to tell the deliberately inexact factors from exact ones: 1 lb
    // is 0.453592 kg here, not 0.45359237.
    expect(measureConverter(value, from, to)).toBeCloseTo(result, 14);
  });

  it('describes units, and throws if they measure different things', () => {
    expect(measureConverter.describe('km')).toEqual({measure: 'length'});
    expect(measureConverter.describe('min')).toEqual({measure: 'time'});
    // Both units are metric, so only the comparison of their measures stops this.
    expect(() => measureConverter(1, 'kg', 'km')).toThrow(RangeError);
  });

  it('keeps a height when converting back and forth', () => {
    expect(measureConverter(measureConverter(183, 'cm', 'in'), 'in', 'cm')).toBeCloseTo(183, 4);
  });
});
