import {startActivityAsync} from 'expo-intent-launcher';

/** Opens a PDF in Android's app for them, or lets the user choose one. Fails when there is none. */
export async function openInPdfApp(address: string) {
  await startActivityAsync('android.intent.action.VIEW', {data: address, type: 'application/pdf'});
}
