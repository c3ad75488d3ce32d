import {formatLocaleNumber, useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {SystemMeasurementMetric, useConverter} from '@/shared/measurement';
import {Text, XStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import type {MeasurementRecord} from '../progressRecord';
import {getCircumferences, getWeightChanges} from './changes';
import {formatValue} from './formatValue';
import {Row} from './Row';

interface MeasuredProps {
  measurement: MeasurementRecord;
  measurementHistory: readonly MeasurementRecord[];
  /** Some measures have failed: what isn't there isn't known. */
  hasGaps: boolean;
}

interface ClientMetricsProps extends MeasuredProps {
  hasAnyWeightMeasurements: boolean;
  /** Kilocalories. */
  dailyIntake: number | undefined;
}

const moment: FormatDateOptions = {format: 'datetime', year: 'numeric'};

/** What has changed until this check-in. */
export function ClientMetrics({hasAnyWeightMeasurements, dailyIntake, ...measured}: ClientMetricsProps) {
  const {t} = useMessengerTranslation();
  const {t: tUnits} = useMobileTranslation({keyPrefix: 'units'});
  const {formatDate} = useFormatDate(moment);
  const {createdAt} = measured.measurement;
  const unknown = t('info.not_applicable');
  return (
    <>
      {hasAnyWeightMeasurements && <WeightRows {...measured} />}
      <CircumferenceMetricsComponent {...measured} />
      <Row>
        <Label>{t('status.daily_calories')}</Label>
        <Text>
          {dailyIntake
            ? `${formatLocaleNumber(dailyIntake, {isGrouped: false, maximumFractionDigits: 0})} ${tUnits('kcal')}`
            : unknown}
        </Text>
      </Row>
      <Row>
        <Label>{t('status.measurement_received')}</Label>
        <Text ta="right">{createdAt ? formatDate(createdAt) : unknown}</Text>
      </Row>
    </>
  );
}

function WeightRows({measurement, measurementHistory}: MeasuredProps) {
  const {t} = useMessengerTranslation();
  const {convertWeight} = useConverter();
  const {total, sincePrevious} = getWeightChanges(measurementHistory, measurement);
  const write = (change: number) => formatValue({...convertWeight(change), withSign: true});
  return (
    <Row
      content={
        sincePrevious !== undefined && (
          <Row>
            <Label>{t('status.since_previous')}</Label>
            <Text>{write(sincePrevious)}</Text>
          </Row>
        )
      }
    >
      <Label>{t('status.total_weight_change')}</Label>
      <Text>{total === undefined ? t('info.not_applicable') : write(total)}</Text>
    </Row>
  );
}

function CircumferenceMetricsComponent({measurement, measurementHistory, hasGaps}: MeasuredProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {t: tInfo} = useMessengerTranslation({keyPrefix: 'info'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {convertLength, lengthUnit} = useConverter();
  const {metrics, total, totalChange} = getCircumferences(measurementHistory, measurement);
  const formatChange = (change: number) => formatValue({...convertLength(change), withSign: true});
  const unknown = hasGaps && metrics.length === 0 && tInfo('not_applicable');
  return (
    <>
      <Row
        content={metrics.map(({metric, current, change, isOwn}) => (
          <Row key={metric}>
            <Text>{t(circumferenceTexts[metric])}</Text>
            <XStack f={1} flexWrap="wrap" jc="flex-end" columnGap="$4">
              <Text color={isOwn ? '$textPrimary' : '$textSecondary'}>{formatChange(change)}</Text>
              <Text color="$textSecondary">{`(${formatValue(convertLength(current))})`}</Text>
            </XStack>
          </Row>
        ))}
      >
        <Label>{t('total_circ_change')}</Label>
        <Text>{unknown || formatChange(totalChange)}</Text>
      </Row>
      <Row>
        <Label>{`${tCommon('total')} ${lengthUnit}`}</Label>
        <Text>{unknown || formatValue(convertLength(total))}</Text>
      </Row>
    </>
  );
}

const circumferenceTexts = {
  [SystemMeasurementMetric.ThighCirc]: 'thigh',
  [SystemMeasurementMetric.StomachCirc]: 'stomach',
  [SystemMeasurementMetric.ChestCirc]: 'chest',
  [SystemMeasurementMetric.UpperArmCirc]: 'upper_arm',
  [SystemMeasurementMetric.WaistCirc]: 'waist',
  [SystemMeasurementMetric.HipCirc]: 'hip',
  [SystemMeasurementMetric.GlutesCirc]: 'glutes',
} as const;

/** The name of a figure: it gives way where the two don't fit side by side, and enlarged it takes a line of its own. */
export const Label = ({children}: {children: string}) => (
  <Text fg={1} fs={1} flexBasis={getTextScale() > 1 ? 'auto' : 0} miw={0}>
    {children}
  </Text>
);
