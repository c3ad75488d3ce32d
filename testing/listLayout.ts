/** Mocks the measurements of a `List`. Without a size, it renders no rows. */
export function listLayout(rowHeight: number) {
  const size = (height: number) => () => ({x: 0, y: 0, width: 400, height});
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: size(900),
    measureFirstChildLayout: size(900),
    measureItemLayout: size(rowHeight),
  };
}
