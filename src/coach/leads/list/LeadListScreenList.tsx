/*
 * Loads the leads for one filter and shows them as a list that fetches further pages near its end.
 * While the first load runs, placeholder rows take its place, and a filter without leads shows an
 * empty state. useLeads feeds all parts: the query drives QueryContent, the leads become rows, and
 * the paging values go to the footer.
 */
import {useScrollToTop} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {memo, useRef} from 'react';

import {useMobileTranslation} from '@/i18n';
import {useRefreshOnReturn} from '@/shared/navigation';
import {EmptyState, NextPageRow, QueryContent} from '@/shared/screen';
import {getLoadedList} from '@/shared/widgets';
import {ListItem, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {LeadListItem} from './LeadListItem';
import {type LeadStateFilter, type ListedLead, useLeads} from './useLeads';

interface LeadListScreenListProps {
  filter: LeadStateFilter;
}

export const LeadListScreenList = memo(function LeadListScreenList({filter}: LeadListScreenListProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const {query, leads, refresh, ...pages} = useLeads(filter);
  const list = useRef<FlashListRef<ListedLead>>(null);
  // Pressing the tab that is already active scrolls the list up.
  useScrollToTop(list);
  useRefreshOnReturn(refresh);
  // The selected value only decides whether content can be shown. The rows come from `leads`,
  // which is also filtered by state, so the empty state can appear although the query returned
  // leads.
  return (
    <QueryContent
      query={query}
      select={({leadList}) => getLoadedList(query, leadList?.leads)}
      skeleton={<Placeholders />}
      showGoBackButton={false}
      module="LeadListScreen"
    >
      {() =>
        leads.length > 0 ? (
          <List
            ref={list}
            testID="LeadList"
            data={leads}
            keyExtractor={getId}
            renderItem={renderLead}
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

/**
 * Kept outside the component so that the list gets the same functions on every render.
 */
const getId = ({id}: ListedLead) => id;
const renderLead = ({item}: {item: ListedLead}) => <LeadListItem lead={item} />;

const Placeholders = () => (
  <YStack>
    {Array.from({length: 10}, (_, index) => (
      <ListItem.Loading key={index} size="md" startSkeleton="none" />
    ))}
  </YStack>
);
