/*
 * Opens the system's share dialog with the link as message text.
 */
import {Share} from 'react-native';

export async function shareLink(link: string) {
  await Share.share({message: link});
}
