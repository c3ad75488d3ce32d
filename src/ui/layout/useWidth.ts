import {useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';

/** The width of the view that gets `onLayout`. It stays while another screen covers the view, when a browser reports none. */
export function useWidth() {
  const [width, setWidth] = useState(0);
  const onLayout = ({nativeEvent}: LayoutChangeEvent) => setWidth(known => nativeEvent.layout.width || known);
  return {width, onLayout};
}
