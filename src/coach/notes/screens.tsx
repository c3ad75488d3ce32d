import type {ClientNotes_NoteFragment} from '@/api/operations/notes/ClientNotes.generated';
import {type AppStack, lazyScreen} from '@/shared/navigation';

export interface NoteParams {
  /** The header's title. */
  name: string;
  /** The client's. */
  profileId: string;
  /** The note as it is stored. A new one is written without. */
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

/** Each note has an editor of its own: another one opens above it, with what was typed there. */
export const useClientNotesScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="NoteScreen"
    getComponent={getNoteScreen}
    getId={({params: {profileId, editInfo}}) => `${profileId} ${editInfo?.noteId ?? 'new'}`}
    options={({route}) => ({title: route.params.name, headerVariant: 'primary', headerShadowVisible: false})}
  />
);
