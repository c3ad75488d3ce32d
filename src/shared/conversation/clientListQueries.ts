import {
  ClientList_ClientsDocument,
  ClientListTabs_FilterTotalsDocument,
} from '@/api/operations/clients/ClientList.generated';

/** Queries of the coach's client list that include conversation data. */
export const clientListQueries = [ClientList_ClientsDocument, ClientListTabs_FilterTotalsDocument];
