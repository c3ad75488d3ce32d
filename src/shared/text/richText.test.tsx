/*
 * Checks the conversion in two layers: the plain data from `parseRichText`, for HTML and Markdown,
 * then the rendered `RichTextContent`. The table covers what is dropped or normalized, and the
 * parser tests after it compare styles, links and list data.
 */
import {render, screen} from '@testing-library/react-native';

import {markdownToHtml} from './markdownToHtml';
import {parseRichText} from './parseRichText';
import {RichTextContent} from './RichTextContent';

/**
 * Shortens each block to its joined text, or to its kind if it isn't text.
 */
const words = (html: string) =>
  parseRichText(html).map(block => (block.kind === 'text' ? block.runs.map(run => run.text).join('') : block.kind));

describe('parseRichText', () => {
  // An empty list means that no block is left, as for images whose URL is refused. Decoding the
  // entities twice would turn the final one into a bare ampersand.
  it.each([
    ['scripts and styles', '<p>Safe<script>alert(1)</script></p><style>p{}</style><p>too</p>', ['Safe', 'too']],
    ['unclosed scripts', 'Safe<script>alert(1)', ['Safe']],
    ['scripts in SVGs', '<svg><script>x</script><text>x</text></svg>Safe', ['Safe']],
    ['images without a secure URL', '<img src="javascript:x"><img src="data:image/png,x"><img src="http://x.y">', []],
    ['event handlers and unknown elements', '<blink onclick="x()">Hi <b onmouseover="x()">you</b></blink>', ['Hi you']],
    ['entities, decoding them once', '&lt;script&gt;x&lt;/script&gt; &amp;amp;', ['<script>x</script> &amp;']],
    ['whitespace', '<div>\n  <p> a <b> b</b>  c </p>\n <p><br></p></div>', ['a b c']],
    ['line breaks', 'a<br> b', ['a\nb']],
    ['horizontal rules and secure images', '<p>a<img src="https://x.y/z.png">b</p><hr>', ['a', 'image', 'b', 'line']],
  ])('handles %s', (_name, html, shown) => {
    expect(words(html)).toEqual(shown);
  });

  it('keeps text styles, links, headings and lists', () => {
    // Sits inside the first item, so its bullet has depth 2, while the counter of the outer list
    // stays at 4 for the item after it.
    const inner = '<ul><li><a href="https://x.y">two</a></li></ul>';
    const html = `<h2>Plan</h2><ol start="3"><li><p><b>One</b></p>${inner}</li><li>three</li></ol>`;
    // Runs without a link have an undefined `href`, which `toEqual` treats as absent.
    expect(parseRichText(html)).toEqual([
      expect.objectContaining({heading: 2, depth: 0}),
      expect.objectContaining({depth: 1, marker: '3.', runs: [{text: 'One', bold: true}]}),
      expect.objectContaining({depth: 2, marker: '•', runs: [{text: 'two', href: 'https://x.y'}]}),
      expect.objectContaining({depth: 1, marker: '4.', runs: [{text: 'three'}]}),
    ]);
  });

  it('parses Markdown with single line breaks, plain URLs and inline HTML', () => {
    const blocks = parseRichText(markdownToHtml('**Warm** up\nsee https://x.y\n\n<u>now</u><script>x</script>'));
    // The single line break becomes a `br` followed by a newline. That newline collapses to a
    // space, which is dropped after the break, so the next run is "see " without a leading space.
    // The script leaves no run.
    expect(blocks).toEqual([
      expect.objectContaining({
        runs: [
          {text: 'Warm', bold: true},
          {text: ' up'},
          {text: '\n'},
          {text: 'see '},
          {text: 'https://x.y', href: 'https://x.y'},
        ],
      }),
      expect.objectContaining({runs: [{text: 'now', underline: true}]}),
    ]);
  });
});

it('RichTextContent renders text styles, links and lists', () => {
  render(<RichTextContent isMarkdown text={'# Week 5\n\n1. Rest **well**\n2. See [the plan](https://x.y)'} />);
  expect(screen.getByRole('header', {name: 'Week 5'})).toBeTruthy();
  expect(screen.getByText('well')).toHaveStyle({fontFamily: 'Inter-Bold'});
  expect(screen.getByRole('link', {name: 'the plan'})).toBeTruthy();
  // The marker is a `Text` of its own, so it is found without the words of the item.
  expect(screen.getByText('2.')).toBeTruthy();
});

it('RichTextContent makes plain URLs clickable', async () => {
  render(
    <RichTextContent text="<p>Read <b>more</b> on www.vexia.com, or in <a href='https://x.y'>the plan</a>.</p>" />,
  );
  // Waits because `Linkify` shows plain text until its parser has loaded.
  expect(await screen.findByRole('link', {name: 'www.vexia.com'})).toBeVisible();
  // One from the plain URL, one from the `a` element.
  expect(screen.getAllByRole('link')).toHaveLength(2);
});
