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

interface Plan {
  name: string;
  scheduledAt: string;
}

/** A colleague was quicker: there is one at a time. */
class HasSessionError extends Error {}

const options = {module: 'ScheduleLiveScreen', changes: [LiveSessionDocument]};

/** Plans, renames and deletes a live session. The screen closes once that is done. */
export function useLiveSessionForm({coachId, liveSession}: {coachId: string; liveSession?: ScheduledSession}) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'live_session'});
  const archive = (id: string) => client.mutate({mutation: ScheduleLive_LiveSessionArchiveDocument, variables: {id}});
  const look = async () => (await queryUncached(client, LiveSessionDocument, {})).me?.coach?.liveSession;

  const create = async (plan: Plan) => {
    if (await look()) throw new HasSessionError();
    return client.mutate({mutation: ScheduleLive_LiveSessionCreateDocument, variables: {input: {coachId, ...plan}}});
  };
  const {isSaving, save} = useSaveItem({
    ...options,
    id: liveSession?.id,
    failureTitle: error => (error instanceof HasSessionError ? t('schedule.has_session_already') : undefined),
    create,
    update: async (id, plan) => {
      if (liveSession)
        return client.mutate({
          mutation: ScheduleLive_LiveSessionUpdateDocument,
          variables: {input: {id, name: plan.name}},
          context: {canRetry: true},
        });
      // The time of a planned session can't be changed.
      await archive(id);
      return create(plan);
    },
    query: LiveSessionDocument,
    variables: {},
    items: ({me}) => (me?.coach?.liveSession ? [me.coach.liveSession] : []),
    isSame: (session, {name, scheduledAt}) => session.name === name && isEqual(session.scheduledAt ?? 0, scheduledAt),
  });

  const {isDeleting, remove} = useDelete<ScheduledSession>({
    ...options,
    question: {title: t('delete_dialog.title'), description: t('delete_dialog.description')},
    send: ({id}) => archive(id),
    isGone: async ({id}) => (await look())?.id !== id,
    closesWith: liveSession?.id,
  });
  return {
    isSaving,
    isDeleting,
    save,
    remove: () => liveSession && remove(liveSession),
  };
}
