import {type CSSProperties, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import type {WebFrameProps} from './webFrame.types';

/**
 * A frame in the page. The browser keeps to itself what happens inside, failures too; a sign-in page hands its result to the
 * app as `appLinks` says.
 */
export function WebFrame({source}: WebFrameProps) {
  const [isLoading, setIsLoading] = useState(true);
  const page = 'uri' in source ? {src: source.uri} : {srcDoc: source.html};
  return (
    <View style={styles.container}>
      <iframe {...page} title="Web page" style={frame} onLoad={() => setIsLoading(false)} />
      {isLoading && (
        <View style={styles.loading}>
          <ActivityIndicator />
        </View>
      )}
    </View>
  );
}

const frame: CSSProperties = {flex: 1, border: 0};

const styles = StyleSheet.create({
  container: {flex: 1},
  loading: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
});
