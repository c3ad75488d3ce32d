/*
 * Lists what a lead has answered as rows of title and text, or an empty state if the data is null
 * or undefined.
 */
import {useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/screen';
import {ListItem, YStack} from '@/ui';

import {getLeadDataRows} from './leadData';

interface LeadScreenSecondaryProps {
  leadData: unknown;
}

export function LeadScreenSecondary({leadData}: LeadScreenSecondaryProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads.lead_data'});
  // Has to come before the rows are built: getLeadDataRows would turn null into one "General" row
  // without text.
  if (leadData === null || leadData === undefined) {
    return (
      <YStack f={1} py="$24">
        <EmptyState illustration="PaperPlaneIllustration" headline={t('no_data')} subtitle={t('no_data_desc')} />
      </YStack>
    );
  }
  const rows = getLeadDataRows(leadData, {yes: t('yes'), no: t('no')});
  // Fields of different groups can have the same title, so the index is the key.
  return rows.map(({title, text}, index) => (
    <ListItem
      key={index}
      size="md"
      title={
        <ListItem.Title variant="subtitle1Bold" numberOfLines={0}>
          {title}
        </ListItem.Title>
      }
      subtitle={text ? <ListItem.Subtitle numberOfLines={0}>{text}</ListItem.Subtitle> : undefined}
      isLastItem={index === rows.length - 1}
    />
  ));
}
