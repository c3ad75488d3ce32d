/** Stands for what a `List` measures: nothing has a size in tests, and without one no row is drawn. */
export function listLayout(rowHeight: number) {
  const size = (height: number) => () => ({x: 0, y: 0, width: 400, height});
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: size(900),
    measureFirstChildLayout: size(900),
    measureItemLayout: size(rowHeight),
  };
}
