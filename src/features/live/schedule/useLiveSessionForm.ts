/*
 * Connects the form to the server through the shared hooks for saving and deleting. Both look at
 * the coach's current session to find out what has really happened: a save is recognized by its
 * name and time, a deletion by the id being gone. Because a coach has one session at a time,
 * creating checks for an existing one first.
 */
import {useApolloClient} from '@apollo/client/react';
import {isEqual} from 'date-fns';

import {
  LiveSessionDocument,
  ScheduleLive_LiveSessionArchiveDocument,
  ScheduleLive_LiveSessionCreateDocument,
  ScheduleLive_LiveSessionUpdateDocument,
} from '@/api/operations/live/LiveSessionList.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDelete, useSaveItem} from '@/shared/form';

import type {ScheduledSession} from '../screens';

interface SessionInput {
  name: string;
  scheduledAt: string;
}

/** Another coach has scheduled a session meanwhile. Only one is allowed at a time. */
class HasSessionError extends Error {}

const options = {module: 'ScheduleLiveScreen', changes: [LiveSessionDocument]};

/** Creates, renames and deletes a live session. Closes the screen afterwards. */
export function useLiveSessionForm({coachId, liveSession}: {coachId: string; liveSession?: ScheduledSession}) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'live_session'});
  const archive = (id: string) => client.mutate({mutation: ScheduleLive_LiveSessionArchiveDocument, variables: {id}});
  // Goes past the cache, which may not know of a session scheduled or deleted elsewhere.
  const fetchSession = async () => (await queryUncached(client, LiveSessionDocument, {})).me?.coach?.liveSession;

  const create = async (plan: SessionInput) => {
    if (await fetchSession()) throw new HasSessionError();
    return client.mutate({mutation: ScheduleLive_LiveSessionCreateDocument, variables: {input: {coachId, ...plan}}});
  };
  const {isSaving, save} = useSaveItem({
    ...options,
    id: liveSession?.id,
    // Other errors get no title of their own here.
    failureTitle: error => (error instanceof HasSessionError ? t('schedule.has_session_already') : undefined),
    create,
    // An id can be present although the form was opened without a session. In that case the time
    // may have been changed too, which a rename can't carry over.
    update: async (id, plan) => {
      if (liveSession)
        return client.mutate({
          mutation: ScheduleLive_LiveSessionUpdateDocument,
          variables: {input: {id, name: plan.name}},
          context: {canRetry: true},
        });
      // The time of a scheduled session can't be changed, so replace it.
      await archive(id);
      // Must come after the archiving, or the check in create would find the old session and
      // throw.
      return create(plan);
    },
    query: LiveSessionDocument,
    variables: {},
    items: ({me}) => (me?.coach?.liveSession ? [me.coach.liveSession] : []),
    // Compares points in time and not strings, so two notations of the same moment match. A
    // missing time counts as 1970 and matches no newly planned session.
    isSame: (session, {name, scheduledAt}) => session.name === name && isEqual(session.scheduledAt ?? 0, scheduledAt),
  });

  const {isDeleting, remove} = useDelete<ScheduledSession>({
    ...options,
    confirmation: {title: t('delete_dialog.title'), description: t('delete_dialog.description')},
    send: ({id}) => archive(id),
    // Also true if another session has taken its place, since only the id matters.
    isDeleted: async ({id}) => (await fetchSession())?.id !== id,
    screenItemId: liveSession?.id,
  });
  return {
    isSaving,
    isDeleting,
    save,
    remove: () => liveSession && remove(liveSession),
  };
}
