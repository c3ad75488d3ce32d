/*
 * Shows what the client reported at one check-in: the note kept on the measurement, then the
 * answers of the linked form response. The query runs only when the measurement has a response id.
 * Blocks that failed to load in full are dropped before getCheckInAnswers turns the rest into
 * titled lines or a duration, and an alert below them offers to fetch again.
 */
import {useQuery} from '@apollo/client/react';
import type {ReactNode} from 'react';
import {View} from 'react-native';

import {Fetch_Check_In_Response_QueryDocument} from '@/api/operations/clients/ClientProgress.generated';
import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {useMessengerTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {useFormatDuration} from '@/shared/formatting';
import {Unit} from '@/shared/measurement';
import {Text, YStack} from '@/ui';
import {Colors} from '@/ui/messenger';

import type {MeasurementRecord} from '../progressRecord';
import {getCheckInAnswers, isComplete} from './checkInAnswers';

export function ClientStatus({measurement}: {measurement: MeasurementRecord}) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {formatDuration} = useFormatDuration({excludeSeconds: true});
  const id = measurement.coachFormResponseId;
  const {data, error, refetch, client, observable} = useQuery(Fetch_Check_In_Response_QueryDocument, {
    variables: {id: id ?? ''},
    skip: !id,
  });
  // The id is tested here as well as in skip, so a measurement without a response never shows
  // blocks.
  const blocks = id ? data?.checkInResponse?.blocks : undefined;
  // An answer that failed to load must not look like an empty one.
  const completeBlocks = hasMissingFields(client, observable) ? blocks?.filter(isComplete) : blocks;
  // Once there are blocks, only dropped ones count: with three received and two complete, two
  // answers appear above the alert. Without blocks the query error decides, so loading alone shows
  // no alert.
  const hasMissingAnswers = blocks ? completeBlocks!.length < blocks.length : Boolean(error);
  return (
    <YStack gap="$16" p="$16" bg={Colors.Graph.bg}>
      {measurement.note && (
        <ClientStatusAnswer label={t('client_status')}>
          <Text selectable>{measurement.note}</Text>
        </ClientStatusAnswer>
      )}
      {completeBlocks &&
        getCheckInAnswers({blocks: completeBlocks}).map(({id: blockId, title, lines, minutes}) => (
          <ClientStatusAnswer key={blockId} label={title}>
            {minutes !== undefined && (
              <Unit content={formatDuration({durationInSeconds: minutes * 60})} addSpaceBetweenValueAndUnit={false} />
            )}
            {lines.map((line, index) => (
              <Text key={index} selectable>
                {line}
              </Text>
            ))}
          </ClientStatusAnswer>
        ))}
      {hasMissingAnswers && <RetryAlert onRetry={refetch} />}
    </YStack>
  );
}

const ClientStatusAnswer = ({label, children}: {label: string; children: ReactNode}) => (
  <View>
    <Text variant="body2" color="$textSecondary">
      {label}
    </Text>
    {children}
  </View>
);
