/*
 * Lists the figures of one check-in: changes of weight and circumferences, daily calories and the
 * time it was received. The changes are calculated by getWeightChanges and getCircumferences from
 * the history and the selected check-in. The components here only convert the results to the
 * user's units, format them and decide what to show if a value is missing.
 */
import {formatLocaleNumber, useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {SystemMeasurementMetric, useConverter} from '@/shared/measurement';
import {Text, XStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import type {MeasurementRecord} from '../progressRecord';
import {formatValue} from './formatValue';
import {getCircumferences, getWeightChanges} from './measurementChanges';
import {Row} from './Row';

interface MeasuredProps {
  measurement: MeasurementRecord;
  measurementHistory: readonly MeasurementRecord[];
  /** Some values failed to load, so a missing one may exist on the server. */
  isIncomplete: boolean;
}

interface ClientMetricsProps extends MeasuredProps {
  hasAnyWeightMeasurements: boolean;
  /** Kilocalories. */
  dailyIntake: number | undefined;
}

const moment: FormatDateOptions = {format: 'datetime', year: 'numeric'};

/**
 * The remaining props go unchanged to the weight and circumference rows, so both work with the
 * same check-in and history.
 */
export function ClientMetrics({hasAnyWeightMeasurements, dailyIntake, ...measured}: ClientMetricsProps) {
  const {t} = useMessengerTranslation();
  const {t: tUnits} = useMobileTranslation({keyPrefix: 'units'});
  const {formatDate} = useFormatDate(moment);
  const {createdAt} = measured.measurement;
  const notAvailable = t('info.not_applicable');
  // An intake of 0 counts as missing, like undefined. Other values are rounded and written without
  // a thousands separator, so 2149.6 becomes "2150 kcal".
  return (
    <>
      {hasAnyWeightMeasurements && <WeightRows {...measured} />}
      <CircumferenceMetricsComponent {...measured} />
      <Row>
        <Label>{t('status.daily_calories')}</Label>
        <Text>
          {dailyIntake
            ? `${formatLocaleNumber(dailyIntake, {isGrouped: false, maximumFractionDigits: 0})} ${tUnits('kcal')}`
            : notAvailable}
        </Text>
      </Row>
      <Row>
        <Label>{t('status.measurement_received')}</Label>
        <Text ta="right">{createdAt ? formatDate(createdAt) : notAvailable}</Text>
      </Row>
    </>
  );
}

function WeightRows({measurement, measurementHistory}: MeasuredProps) {
  const {t} = useMessengerTranslation();
  const {convertWeight} = useConverter();
  // Either change can be undefined if there is no weight to compare. Without a total, the row says
  // that it isn't applicable; without a previous change, it has no content to open. Both are
  // compared with undefined, because 0 is a real result and appears as "±0 kg".
  const {total, sincePrevious} = getWeightChanges(measurementHistory, measurement);
  // A difference can be converted like a weight, because kilograms and pounds share the same zero:
  // -1.7 kg becomes -3.7 lbs.
  const formatWeightChange = (change: number) => formatValue({...convertWeight(change), withSign: true});
  return (
    <Row
      content={
        sincePrevious !== undefined && (
          <Row>
            <Label>{t('status.since_previous')}</Label>
            <Text>{formatWeightChange(sincePrevious)}</Text>
          </Row>
        )
      }
    >
      <Label>{t('status.total_weight_change')}</Label>
      <Text>{total === undefined ? t('info.not_applicable') : formatWeightChange(total)}</Text>
    </Row>
  );
}

function CircumferenceMetricsComponent({measurement, measurementHistory, isIncomplete}: MeasuredProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {t: tInfo} = useMessengerTranslation({keyPrefix: 'info'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {convertLength, lengthUnit} = useConverter();
  // The totals are sums over the metrics. With the waist going from 90 to 88 and a hip first
  // measured at 100, the total is 188 and its change -2 + 0 = -2.
  const {metrics, total, totalChange} = getCircumferences(measurementHistory, measurement);
  const formatChange = (change: number) => formatValue({...convertLength(change), withSign: true});
  // Is a text only if values failed to load and no circumference is known, since a calculated
  // total would then be misleading. In other cases it is false, and the rows below fall through to
  // the numbers.
  const notAvailable = isIncomplete && metrics.length === 0 && tInfo('not_applicable');
  return (
    <>
      <Row
        content={metrics.map(({metric, current, change, isCurrent}) => (
          <Row key={metric}>
            <Text>{t(circumferenceTexts[metric])}</Text>
            <XStack f={1} flexWrap="wrap" jc="flex-end" columnGap="$4">
              <Text color={isCurrent ? '$textPrimary' : '$textSecondary'}>{formatChange(change)}</Text>
              <Text color="$textSecondary">{`(${formatValue(convertLength(current))})`}</Text>
            </XStack>
          </Row>
        ))}
      >
        <Label>{t('total_circ_change')}</Label>
        <Text>{notAvailable || formatChange(totalChange)}</Text>
      </Row>
      <Row>
        <Label>{`${tCommon('total')} ${lengthUnit}`}</Label>
        <Text>{notAvailable || formatValue(convertLength(total))}</Text>
      </Row>
    </>
  );
}

/**
 * Translation keys below the "status" prefix. A circumference that getCircumferences returns needs
 * an entry here, or its row has no name. The constant type keeps the exact keys, so the compiler
 * can check them.
 */
const circumferenceTexts = {
  [SystemMeasurementMetric.ThighCirc]: 'thigh',
  [SystemMeasurementMetric.StomachCirc]: 'stomach',
  [SystemMeasurementMetric.ChestCirc]: 'chest',
  [SystemMeasurementMetric.UpperArmCirc]: 'upper_arm',
  [SystemMeasurementMetric.WaistCirc]: 'waist',
  [SystemMeasurementMetric.HipCirc]: 'hip',
  [SystemMeasurementMetric.GlutesCirc]: 'glutes',
} as const;

/** Shrinks if label and value don't fit side by side. With enlarged text, it takes a line of its own. */
export const Label = ({children}: {children: string}) => (
  <Text fg={1} fs={1} flexBasis={getTextScale() > 1 ? 'auto' : 0} miw={0}>
    {children}
  </Text>
);
