import {useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';

/** Keeps the last width while another screen covers the view, as browsers then report 0. */
export function useWidth() {
  const [width, setWidth] = useState(0);
  const onLayout = ({nativeEvent}: LayoutChangeEvent) => setWidth(known => nativeEvent.layout.width || known);
  return {width, onLayout};
}
