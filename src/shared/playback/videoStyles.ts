import {StyleSheet} from 'react-native';

export const videoStyles = StyleSheet.create({
  /** Base style of every video view. The caller's style comes after it. */
  video: {width: '100%', height: 200, backgroundColor: 'black', borderRadius: 12, overflow: 'hidden'},
});
