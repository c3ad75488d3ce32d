import {useApolloClient} from '@apollo/client/react';
import {type ComponentRef, useCallback, useRef, useState} from 'react';
import {z} from 'zod';

import {
  AddLeadCommentMutationDocument,
  LeadScreenQueryDocument,
  type LeadScreenQueryQuery,
  type LeadScreenQueryQueryVariables,
} from '@/api/operations/leads/Lead.generated';
import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {useMobileTranslation} from '@/i18n';
import {type Creation, type Draft, sendingOf, useFocusOnOpen, useInterrupted, useSave} from '@/shared/form';
import type {Lead} from '@/shared/leads';
import {BottomSheet, Input} from '@/ui';

const keptFor = {days: 30};
const unsavedComment = ownRecord('LEAD_COMMENT', z.string(), '', {keptFor});
const sentComment = ownRecord('SENT_LEAD_COMMENT', sendingOf(z.string()), null, {keptFor});

type Comment = NonNullable<Lead['comments']>[number];

interface AddCommentDialogProps {
  leadId: string;
  open: boolean;
  onClose: () => void;
}

/** Writes a sales note. Its text stays until it is stored, also when the sheet or the app is closed. */
export function AddCommentDialog({leadId, open, onClose}: AddCommentDialogProps) {
  const {t} = useMobileTranslation();
  const {text, write, isSaving, add} = useNewComment(leadId);
  const field = useRef<ComponentRef<typeof Input>>(null);
  // With `autoFocus` it would ask for the keyboard before the sheet's window can have one.
  useFocusOnOpen(
    useCallback(() => field.current?.focus(), []),
    open && 'comment',
  );
  return (
    <BottomSheet
      open={open}
      onClose={onClose}
      title={<BottomSheet.Title title={t('leads.comments.header')} />}
      button={
        <BottomSheet.Button
          text={t('common.add')}
          colorVariant="positive"
          disabled={!text.trim()}
          loading={isSaving}
          onPress={() => void add().then(isSaved => isSaved && onClose())}
        />
      }
    >
      <Input
        ref={field}
        multiline
        accessibilityLabel={t('leads.comments.header')}
        placeholder={t('leads.comments.add_placeholder')}
        value={text}
        onChangeText={write}
        editable={!isSaving}
      />
    </BottomSheet>
  );
}

function useNewComment(leadId: string) {
  const client = useApolloClient();
  const kept = useConst(() => unsavedComment(leadId));
  const [storedText] = useStoredRecord(kept);
  // What the phone had no room for.
  const [unkept, setUnkept] = useState<string | null>(null);
  const text = unkept ?? storedText;
  const {isSaving, save} = useSave({
    module: 'AddCommentDialog',
    changes: [LeadScreenQueryDocument],
    sharedAs: kept.key,
  });
  const write = (next: string) => setUnkept(kept.write(next) ? null : next);
  const variables = {id: leadId};
  const draft: Draft = {
    read: kept.read,
    clear: () => {
      setUnkept(null);
      kept.remove();
    },
  };
  const creates: Creation<LeadScreenQueryQuery, LeadScreenQueryQueryVariables, Comment, string> = {
    query: LeadScreenQueryDocument,
    variables,
    items: ({lead}) => lead?.comments,
    sent: text,
    isSame: (comment, sent) => comment.content === sent,
    memory: sentComment(leadId),
  };
  useInterrupted(creates, {draft, isSaving});

  const send = () =>
    client.mutate({
      mutation: AddLeadCommentMutationDocument,
      variables: {leadId, content: text},
      // The answer is the id alone. The rest comes when the lead is asked for anew.
      update: (cache, {data}) =>
        cache.updateQuery({query: LeadScreenQueryDocument, variables}, known => {
          const id = data?.leadAddComment?.id;
          // While its answer was on the way, the lead may have been asked for anew.
          if (!known?.lead || !id || known.lead.comments?.some(comment => comment.id === id)) return undefined;
          const createdAt = new Date().toISOString();
          const added = {__typename: 'LeadComment' as const, id, content: text, authorEmail: null, createdAt};
          return {lead: {...known.lead, comments: [...(known.lead.comments ?? []), added]}};
        }),
    });
  return {text, write, isSaving, add: () => save(send, {creates, draft})};
}
