import {StyleSheet, View, type ViewProps} from 'react-native';

/**
 * For a `FlashList`'s `CellRendererComponent`, where its rows fill its width. In a browser the list has no width while another
 * screen covers it, and would keep its rows at that.
 */
export const FullWidthCell = ({style, ...props}: ViewProps) => <View {...props} style={[style, styles.cell]} />;

const styles = StyleSheet.create({cell: {width: '100%'}});
