/*
 * Shows the note of one lead in a multiline field that saves itself. The auto-save hook gets the
 * text known so far, a function that reads the stored note again and one that sends a new text,
 * and its result is spread straight into the input.
 */
import {useApolloClient} from '@apollo/client/react';

import {LeadScreenNote_StoredDocument, UpdateLeadNoteDocument} from '@/api/operations/leads/Lead.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {InputAutoSave, noteDraftRecord, useAutoSavedNote} from '@/shared/form';

const unsavedNote = noteDraftRecord('LEAD_NOTE');

interface LeadScreenNoteProps {
  leadId: string;
  note: string | null;
}

export function LeadScreenNote({leadId, note: savedText}: LeadScreenNoteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const client = useApolloClient();
  const note = useAutoSavedNote({
    record: unsavedNote(leadId),
    savedText,
    load: async () => (await queryUncached(client, LeadScreenNote_StoredDocument, {leadId}))?.lead?.note,
    // Trims at sending, not while typing: " Call after four " is stored as "Call after four".
    send: text =>
      client.mutate({
        mutation: UpdateLeadNoteDocument,
        variables: {leadId, note: text.trim()},
        context: {canRetry: true},
      }),
    module: 'LeadScreenNote',
  });
  return <InputAutoSave label={t('lead_note')} placeholder={t('lead_note_placeholder')} multiline {...note} />;
}
