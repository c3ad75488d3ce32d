import {registerRootComponent} from 'expo';
import {createElement} from 'react';
import {View} from 'react-native';

/** The least that an app of these packages can show: what `npm run bench` compares the start with. */
const Blank = () => createElement(View, {testID: 'blank', style: {flex: 1, backgroundColor: 'white'}});

registerRootComponent(Blank);
