import {shareAsync} from 'expo-sharing';
import type {View} from 'react-native';
import {captureRef} from 'react-native-view-shot';

/** Takes a screenshot of the view and opens the share dialog. */
export async function sharePicture(view: View) {
  const uri = await captureRef(view, {format: 'png', quality: 1});
  await shareAsync(uri, {mimeType: 'image/png'});
}
