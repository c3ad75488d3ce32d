import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Square, type StackProps} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';

interface AddSubtractBaseProps extends Omit<StackProps, 'children'> {
  icon: (color: '$textPrimary' | '$textTertiary') => ReactNode;
}

/** A small square button for stepping a number. */
export function AddSubtractBase({icon, disabled = false, ...props}: AddSubtractBaseProps) {
  return (
    <Square
      size={24}
      accessibilityRole="button"
      borderRadius="$8"
      hitSlop={10}
      backgroundColor={disabled ? '$surfaceSecondary' : '$surfaceTertiary'}
      pressStyle={{backgroundColor: '$buttonSecondaryPressed'}}
      disabled={disabled}
      {...props}
    >
      {icon(disabled ? '$textTertiary' : '$textPrimary')}
    </Square>
  );
}

function Bars({color, isPlus = false}: {color: '$textPrimary' | '$textTertiary'; isPlus?: boolean}) {
  const backgroundColor = useColors()[color === '$textPrimary' ? 'textPrimary' : 'textTertiary'];
  return (
    <View style={styles.symbol}>
      <View style={[styles.bar, {backgroundColor}]} />
      {isPlus && <View style={[styles.bar, styles.upright, {backgroundColor}]} />}
    </View>
  );
}

type StepButtonProps = Omit<AddSubtractBaseProps, 'icon'>;

export function Add(props: StepButtonProps) {
  return <AddSubtractBase aria-label="+" {...props} icon={color => <Bars color={color} isPlus />} />;
}

export function Subtract(props: StepButtonProps) {
  return <AddSubtractBase aria-label="−" {...props} icon={color => <Bars color={color} />} />;
}

const styles = StyleSheet.create({
  symbol: {width: 12, height: 12, justifyContent: 'center'},
  bar: {width: 12, height: 2, borderRadius: 1},
  upright: {position: 'absolute', transform: [{rotate: '90deg'}]},
});
