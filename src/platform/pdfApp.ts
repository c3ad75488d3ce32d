import {startActivityAsync} from 'expo-intent-launcher';

/** Rejects if no app can open PDFs. */
export async function openInPdfApp(uri: string) {
  await startActivityAsync('android.intent.action.VIEW', {data: uri, type: 'application/pdf'});
}
