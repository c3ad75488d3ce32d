/*
 * Edits the private note about a client and saves it without a submit button. useAutoSavedNote
 * gets a draft record, the loaded text and the two server calls, and its result is spread into the
 * input field.
 */
import {useApolloClient} from '@apollo/client/react';

import {ClientMisc_UpdateNoteDocument, PrivateNote_StoredDocument} from '@/api/operations/clients/ClientInfo.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMessengerTranslation} from '@/i18n';
import {InputAutoSave, noteDraftRecord, useAutoSavedNote} from '@/shared/form';
import {MaterialCommunityIcons} from '@/ui/legacy/LegacyIcon';
import {Colors} from '@/ui/messenger';

/**
 * The record is made per profile id below, which keeps the drafts of different clients apart.
 */
const unsavedNote = noteDraftRecord('CLIENT_NOTE');

interface PrivateNoteProps {
  profileId: string;
  note: string | null;
}

export function PrivateNote({profileId, note: savedText}: PrivateNoteProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'info'});
  const client = useApolloClient();
  const note = useAutoSavedNote({
    record: unsavedNote(profileId),
    savedText,
    // Yields undefined without a result or profile, but null for a profile that has no note.
    load: async () => (await queryUncached(client, PrivateNote_StoredDocument, {profileId}))?.profile?.note,
    // Sends the whole text rather than a change to it, so a repeated request writes the same note
    // again.
    send: text =>
      client.mutate({
        mutation: ClientMisc_UpdateNoteDocument,
        variables: {profileId, note: text},
        context: {canRetry: true},
      }),
    module: 'ClientMisc',
  });
  const savedMark = <MaterialCommunityIcons name="check-bold" size={14} color={Colors.Button.toggled} />;
  return <InputAutoSave label={t('note')} multiline {...note} hasSaved savedIcon={savedMark} />;
}
