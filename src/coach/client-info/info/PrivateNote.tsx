import {useApolloClient} from '@apollo/client/react';
import {z} from 'zod';

import {ClientMisc_UpdateNoteDocument} from '@/api/operations/clients/ClientInfo.generated';
import {ownRecord} from '@/core/storage/ownRecord';
import {useMessengerTranslation} from '@/i18n';
import {InputAutoSave, useKeptNote} from '@/shared/form';
import {MaterialCommunityIcons} from '@/ui/legacy/LegacyIcon';
import {Colors} from '@/ui/messenger';

const unsavedNote = ownRecord('CLIENT_NOTE', z.string().nullable(), null, {keptFor: {days: 30}});

interface PrivateNoteProps {
  profileId: string;
  note: string | null;
}

/** What the coach alone has noted on a client. It saves itself. */
export function PrivateNote({profileId, note: stored}: PrivateNoteProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'info'});
  const client = useApolloClient();
  const note = useKeptNote({
    kept: unsavedNote(profileId),
    stored,
    send: text =>
      client.mutate({
        mutation: ClientMisc_UpdateNoteDocument,
        variables: {profileId, note: text},
        context: {isRepeatable: true},
      }),
    module: 'ClientMisc',
  });
  const mark = <MaterialCommunityIcons name="check-bold" size={14} color={Colors.Button.toggled} />;
  return <InputAutoSave label={t('note')} multiline {...note} hasSaved savedMark={mark} />;
}
