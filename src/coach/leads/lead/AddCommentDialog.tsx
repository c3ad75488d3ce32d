/*
 * Shows a sheet for writing a comment on a lead and saves it. The text lives in a stored record
 * per lead, which the field reads and writes directly, so it survives closing the sheet. On
 * success the comment is written into the cached lead query, which lets the lead screen show it
 * before a refetch.
 */
import {useApolloClient} from '@apollo/client/react';
import {type ComponentRef, useCallback, useRef, useState} from 'react';
import {z} from 'zod';

import {AddLeadCommentMutationDocument, LeadScreenQueryDocument} from '@/api/operations/leads/Lead.generated';
import {useConst} from '@/core/react/useConst';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {useMobileTranslation} from '@/i18n';
import {toDraft, useFocusOnOpen, useSaveItem} from '@/shared/form';
import {BottomSheet, Input} from '@/ui';

/**
 * Keyed by lead ID, so drafts for different leads don't mix. An unsaved text is dropped after 30
 * days.
 */
const unsavedComment = userRecord('LEAD_COMMENT', z.string(), '', {expiresAfter: {days: 30}});

interface AddCommentDialogProps {
  leadId: string;
  onClose: () => void;
}

/** Mount it to open it. The text is stored as a draft until it is saved. */
export function AddCommentDialog({leadId, onClose}: AddCommentDialogProps) {
  const {t} = useMobileTranslation();
  // Closing after a save goes through this state, so the sheet can close while the dialog is still
  // mounted. The parent removes the dialog when onClose is called.
  const [isOpen, setIsOpen] = useState(true);
  const {text, write, isSaving, save} = useNewComment(leadId, () => setIsOpen(false));
  const field = useRef<ComponentRef<typeof Input>>(null);
  // `autoFocus` would be too early: the sheet's window can't show a keyboard yet.
  useFocusOnOpen(
    useCallback(() => field.current?.focus(), []),
    'comment',
  );
  return (
    <BottomSheet
      open={isOpen}
      onClose={onClose}
      title={<BottomSheet.Title title={t('leads.comments.header')} />}
      button={
        <BottomSheet.Button
          text={t('common.add')}
          colorVariant="positive"
          disabled={!text.trim()}
          loading={isSaving}
          onPress={() => void save(text)}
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

function useNewComment(leadId: string, close: () => void) {
  const client = useApolloClient();
  // Created once per mount, so the field and the draft work on the same record through every
  // render.
  const record = useConst(() => unsavedComment(leadId));
  const draft = useConst(() => toDraft(record));
  const [text, write] = useStoredRecord(record);
  // Must match the query and variables of LeadScreen, or the cache update below would change an
  // entry that the screen doesn't read.
  const comments = {query: LeadScreenQueryDocument, variables: {id: leadId}};
  const {isSaving, save} = useSaveItem({
    module: 'AddCommentDialog',
    draft,
    create: (content: string) =>
      client.mutate({
        mutation: AddLeadCommentMutationDocument,
        variables: {leadId, content},
        // The response is only an ID. The refetch brings the rest.
        update: (cache, {data}) =>
          cache.updateQuery(comments, cached => {
            // Returning undefined leaves the cache untouched. That is the outcome when the
            // response has no ID, when the lead isn't cached, or when the comment is already in
            // the list.
            const id = data?.leadAddComment?.id;
            // A refetch may already have added it.
            if (!cached?.lead || !id || cached.lead.comments?.some(comment => comment.id === id)) return undefined;
            // The device's time stands in for the server's until the refetch.
            const createdAt = new Date().toISOString();
            // The author isn't known here, so the list shows an empty line below the comment for
            // the moment.
            const added = {__typename: 'LeadComment' as const, id, content, authorEmail: null, createdAt};
            // Copies instead of pushing, because cached results must not be mutated. The new
            // comment goes to the end, and a missing list counts as empty.
            return {lead: {...cached.lead, comments: [...(cached.lead.comments ?? []), added]}};
          }),
      }),
    ...comments,
    items: ({lead}) => lead?.comments,
    // Compares the exact text, because a comment that has not been confirmed has no ID to look
    // for.
    isSame: (comment, content) => comment.content === content,
    close,
  });
  // Clearing the field removes the draft instead of storing an empty text.
  return {
    text,
    // Once the field has been emptied, the same text is a new comment.
    write: (next: string) => (next ? write(next) : draft.clear()),
    isSaving,
    save,
  };
}
