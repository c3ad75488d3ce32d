const actual = jest.requireActual<typeof import('react-native-safe-area-context')>('react-native-safe-area-context');

// The provider renders nothing until native code has reported the insets, which never happens in tests.
module.exports = {
  ...actual,
  initialWindowMetrics: {frame: {x: 0, y: 0, width: 390, height: 844}, insets: {top: 24, left: 0, right: 0, bottom: 0}},
};
