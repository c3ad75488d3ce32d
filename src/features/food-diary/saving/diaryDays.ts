import type {ApolloClient} from '@apollo/client';

import {
  FoodDiaryScreen_EntriesQueryDocument as EntriesDocument,
  FoodDiaryWidget_CaloriesLoggedQueryDocument as AnyDayDocument,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';

/** Asks the server for a day of the diary. Whatever shows that day follows. Fails when no answer comes. */
export async function fetchDiaryDay(client: ApolloClient, date: Date) {
  const {data} = await client.query({
    query: EntriesDocument,
    variables: {date},
    fetchPolicy: 'network-only',
    errorPolicy: 'none',
  });
  return data?.me?.profile?.foodDiary ?? [];
}

/** What is known of a day without asking, whichever screen has loaded it. */
const readProfile = (client: ApolloClient, date: Date) =>
  client.readQuery({query: AnyDayDocument, variables: {date}})?.me?.profile;

export const readDiaryDay = (client: ApolloClient, date: Date) => readProfile(client, date)?.foodDiary ?? [];

/**
 * After food was logged, whoever logged it: `date` is the day as it was sent, midnight UTC. The diary keeps the days that it
 * has shown, so a day that can't be fetched now is forgotten and loads when it is next shown. Never fails.
 */
export async function refreshDiaryDay(client: ApolloClient, date: Date) {
  try {
    await fetchDiaryDay(client, date);
  } catch {
    const profile = readProfile(client, date);
    if (!profile) return;
    client.cache.evict({id: client.cache.identify(profile), fieldName: 'foodDiary', args: {from: date}});
  }
}
