import {shareAsync} from 'expo-sharing';
import type {View} from 'react-native';
import {captureRef} from 'react-native-view-shot';

/** Takes a picture of what a view shows, and offers the phone's ways to share it. */
export async function sharePicture(view: View) {
  const uri = await captureRef(view, {format: 'png', quality: 1});
  await shareAsync(uri, {mimeType: 'image/png'});
}
