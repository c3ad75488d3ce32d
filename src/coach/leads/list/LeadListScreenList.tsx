import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useRefreshInFront, useRefreshOnReturn} from '@/shared/navigation';
import {EmptyState, NextPageRow, QueryContent} from '@/shared/screen';
import {ListItem, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {LeadListItem} from './LeadListItem';
import {type LeadStateFilter, type ListedLead, useLeads} from './useLeads';

interface LeadListScreenListProps {
  filter: LeadStateFilter;
}

export const LeadListScreenList = memo(function LeadListScreenList({filter}: LeadListScreenListProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const navigation = useNavigation();
  const {query, leads, reload, ...pages} = useLeads(filter);
  const refresh = useLatestCallback(() => {
    // What is missing asks again by itself.
    if (query.data) reload();
  });
  useRefreshInFront(refresh);
  useRefreshOnReturn(refresh);
  const open = useLatestCallback((leadId: string) => navigation.navigate('LeadScreen', {leadId}));

  return (
    <QueryContent query={query} select={({leadList}) => leadList} skeleton={<Placeholders />} module="LeadListScreen">
      {() =>
        leads.length > 0 ? (
          <List
            testID="LeadList"
            data={leads}
            keyExtractor={getId}
            renderItem={({item}: {item: ListedLead}) => <LeadListItem lead={item} onPress={open} />}
            onEndReached={pages.loadMore}
            onEndReachedThreshold={1}
            ListFooterComponent={<NextPageRow {...pages} />}
          />
        ) : (
          <EmptyState illustration="PaperPlaneIllustration" headline={t('no_leads')} subtitle={t('no_leads_desc')} />
        )
      }
    </QueryContent>
  );
});

const getId = ({id}: ListedLead) => id;

const Placeholders = () => (
  <YStack>
    {Array.from({length: 10}, (_, index) => (
      <ListItem.Loading key={index} size="md" startSkeleton="none" />
    ))}
  </YStack>
);
