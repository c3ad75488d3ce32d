/*
 * Binds the converter for one measurement type to the client's unit system and locale, so that
 * components can format values and differences without knowing either.
 */
import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {useLocale} from '@/i18n';
import {type MeasurementType, useMeasurementSystem} from '@/shared/measurement';

import {measurementValueConverter} from './measurementAnswers';
import type {ResponseAnswer} from './response.types';

export function useMeasurementValue(measurementType: MeasurementType) {
  const locale = useLocale();
  const {measurementSystem} = useMeasurementSystem();
  // Imperial applies while no measurement system is known.
  const converter = measurementValueConverter(measurementSystem ?? MeasurementSystem.Imperial, measurementType);
  return {
    // Stored answers are texts, so they are turned into numbers first.
    formatValue: (value: string | number) => converter.convertWithLabel(Number(value), locale),
    formatDifference: (answer: ResponseAnswer, shouldConvertToUserSystem = true) =>
      converter.formatDifference({answer, shouldConvertToUserSystem, locale}),
  };
}
