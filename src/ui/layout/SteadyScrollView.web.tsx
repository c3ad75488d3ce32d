/*
 * Keeps the reading position in browsers when content above the held child changes size. `Anchor`
 * sits inside the scrolled content, measures the first visible held child just before React
 * changes the page, and scrolls by the distance it moved just after. Both happen before the
 * browser paints.
 */
import {Component, createRef} from 'react';
import {ScrollView} from 'react-native';

import {useCombinedRefs} from '../inputs/useCombinedRefs';
import type {SteadyScrollViewProps} from './SteadyScrollView.types';

export function SteadyScrollView({ref, steadyFrom, children, ...props}: SteadyScrollViewProps) {
  const view = useCombinedRefs(ref);
  return (
    <ScrollView ref={view} keyboardShouldPersistTaps="handled" {...props}>
      <Anchor steadyFrom={steadyFrom}>{children}</Anchor>
    </ScrollView>
  );
}

interface Place {
  element: Element;
  top: number;
}

/** Some browsers hold the page by themselves, but never at its very top, and by whatever stands there. */
class Anchor extends Component<Pick<SteadyScrollViewProps, 'steadyFrom' | 'children'>> {
  start = createRef<HTMLSpanElement>();

  /**
   * Gets the previous props, which match the children still on the page.
   */
  override getSnapshotBeforeUpdate({steadyFrom}: Anchor['props']): Place | null {
    const content = this.start.current?.parentElement;
    if (!content || steadyFrom === undefined) return null;
    const top = getPage(content).getBoundingClientRect().top;
    // The first child is the mark below.
    const held = [...content.children].slice(steadyFrom + 1);
    // The first child that is at least partly below the top edge.
    const element = held.find(child => child.getBoundingClientRect().bottom > top);
    return element ? {element, top: element.getBoundingClientRect().top} : null;
  }

  override componentDidUpdate(_props: unknown, _state: unknown, place: Place | null) {
    if (!place?.element.isConnected) return;
    // A child that went from 40 to 100 adds 60 to `scrollTop`. If the browser has already
    // corrected it, the difference is 0.
    const moved = place.element.getBoundingClientRect().top - place.top;
    if (moved !== 0) getPage(place.element.parentElement!).scrollTop += moved;
  }

  override render() {
    return (
      <>
        <span ref={this.start} hidden />
        {this.props.children}
      </>
    );
  }
}

const getPage = (content: Element) => content.parentElement!;
