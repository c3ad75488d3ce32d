import {useApolloClient} from '@apollo/client/react';
import {type ComponentRef, useCallback, useRef} from 'react';
import {z} from 'zod';

import {AddLeadCommentMutationDocument, LeadScreenQueryDocument} from '@/api/operations/leads/Lead.generated';
import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {useMobileTranslation} from '@/i18n';
import {draftOf, useFocusOnOpen, useSaveItem} from '@/shared/form';
import {BottomSheet, Input} from '@/ui';

const unsavedComment = ownRecord('LEAD_COMMENT', z.string(), '', {keptFor: {days: 30}});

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
  const record = useConst(() => unsavedComment(leadId));
  const [text, write] = useStoredRecord(record);
  const comments = {query: LeadScreenQueryDocument, variables: {id: leadId}};
  const {isSaving, save} = useSaveItem({
    module: 'AddCommentDialog',
    draft: draftOf(record),
    create: (content: string) =>
      client.mutate({
        mutation: AddLeadCommentMutationDocument,
        variables: {leadId, content},
        // The answer is the id alone. The rest comes when the lead is asked for anew.
        update: (cache, {data}) =>
          cache.updateQuery(comments, known => {
            const id = data?.leadAddComment?.id;
            // While its answer was on the way, the lead may have been asked for anew.
            if (!known?.lead || !id || known.lead.comments?.some(comment => comment.id === id)) return undefined;
            const createdAt = new Date().toISOString();
            const added = {__typename: 'LeadComment' as const, id, content, authorEmail: null, createdAt};
            return {lead: {...known.lead, comments: [...(known.lead.comments ?? []), added]}};
          }),
      }),
    ...comments,
    items: ({lead}) => lead?.comments,
    isSame: (comment, content) => comment.content === content,
    close: false,
  });
  return {text, write, isSaving, add: () => save(text)};
}
