import {StyleSheet} from 'react-native';

export const videoStyles = StyleSheet.create({
  /** Every view of a video begins with this; the caller's style comes after it. */
  video: {width: '100%', height: 200, backgroundColor: 'black', borderRadius: 12, overflow: 'hidden'},
});
