import {useApolloClient} from '@apollo/client/react';
import {z} from 'zod';

import {UpdateLeadNoteDocument} from '@/api/operations/leads/Lead.generated';
import {ownRecord} from '@/core/storage/ownRecord';
import {useMobileTranslation} from '@/i18n';
import {InputAutoSave, useKeptNote} from '@/shared/form';

const unsavedNote = ownRecord('LEAD_NOTE', z.string().nullable(), null, {keptFor: {days: 30}});

interface LeadScreenNoteProps {
  leadId: string;
  note: string | null;
}

/** What the coach has noted on a lead. It saves itself. */
export function LeadScreenNote({leadId, note: stored}: LeadScreenNoteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const client = useApolloClient();
  const note = useKeptNote({
    kept: unsavedNote(leadId),
    stored,
    send: text =>
      client.mutate({
        mutation: UpdateLeadNoteDocument,
        variables: {leadId, note: text.trim()},
        context: {isRepeatable: true},
      }),
    module: 'LeadScreenNote',
  });
  return <InputAutoSave label={t('lead_note')} placeholder={t('lead_note_placeholder')} multiline {...note} />;
}
