import {Share} from 'react-native';

/** Offers the phone's ways to send a link to somebody. */
export async function shareLink(link: string) {
  await Share.share({message: link});
}
