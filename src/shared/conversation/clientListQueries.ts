import {
  ClientList_ClientsDocument,
  ClientListTabs_FilterTotalsDocument,
} from '@/api/operations/clients/ClientList.generated';

/** What a coach's list of clients shows of their conversations. */
export const clientListQueries = [ClientList_ClientsDocument, ClientListTabs_FilterTotalsDocument];
