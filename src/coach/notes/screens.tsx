import type {ClientNotes_NoteFragment} from '@/api/operations/notes/ClientNotes.generated';
import {type AppStack, lazyScreen} from '@/shared/navigation';

export interface NoteParams {
  /** The header's title. */
  name: string;
  profileId: string;
  /** The stored note. Omit it to write a new one. */
  editInfo?: {
    noteId: string;
    noteContent: string | null;
    noteCategories: ClientNotes_NoteFragment['categories'];
  };
}

export const toEditInfo = ({id, content, categories}: ClientNotes_NoteFragment): NoteParams['editInfo'] => ({
  noteId: id,
  noteContent: content,
  noteCategories: categories,
});

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      NoteScreen: NoteParams;
    }
  }
}

const getNoteScreen = lazyScreen(async () => (await import('./NoteScreen')).NoteScreen);

/** Each note gets its own screen, so opening another one keeps unsaved text. */
export const useClientNotesScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="NoteScreen"
    getComponent={getNoteScreen}
    getId={({params: {profileId, editInfo}}) => `${profileId} ${editInfo?.noteId ?? 'new'}`}
    options={({route}) => ({title: route.params.name, headerVariant: 'primary', headerShadowVisible: false})}
  />
);
