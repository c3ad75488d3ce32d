import {render, screen} from '@testing-library/react-native';

import {markdownToHtml} from './markdownToHtml';
import {parseRichText} from './parseRichText';
import {RichTextContent} from './RichTextContent';

const words = (html: string) =>
  parseRichText(html).map(block => (block.kind === 'text' ? block.runs.map(run => run.text).join('') : block.kind));

describe('parseRichText', () => {
  it.each([
    ['scripts and styles', '<p>Safe<script>alert(1)</script></p><style>p{}</style><p>too</p>', ['Safe', 'too']],
    ['unclosed scripts', 'Safe<script>alert(1)', ['Safe']],
    ['scripts in drawings', '<svg><script>x</script><text>x</text></svg>Safe', ['Safe']],
    [
      'pictures that are no web addresses',
      '<img src="javascript:x"><img src="data:image/png,x"><img src="http://x.y">',
      [],
    ],
    ['handlers and unknown elements', '<blink onclick="x()">Hi <b onmouseover="x()">you</b></blink>', ['Hi you']],
    ['entities once', '&lt;script&gt;x&lt;/script&gt; &amp;amp;', ['<script>x</script> &amp;']],
    ['white space', '<div>\n  <p> a <b> b</b>  c </p>\n <p><br></p></div>', ['a b c']],
    ['line breaks', 'a<br> b', ['a\nb']],
    ['rules and secure pictures', '<p>a<img src="https://x.y/z.png">b</p><hr>', ['a', 'image', 'b', 'line']],
  ])('%s', (_name, html, shown) => {
    expect(words(html)).toEqual(shown);
  });

  it('keeps looks, links, headings and lists', () => {
    const inner = '<ul><li><a href="https://x.y">two</a></li></ul>';
    const html = `<h2>Plan</h2><ol start="3"><li><p><b>One</b></p>${inner}</li><li>three</li></ol>`;
    expect(parseRichText(html)).toEqual([
      expect.objectContaining({heading: 2, depth: 0}),
      expect.objectContaining({depth: 1, marker: '3.', runs: [{text: 'One', bold: true}]}),
      expect.objectContaining({depth: 2, marker: '•', runs: [{text: 'two', href: 'https://x.y'}]}),
      expect.objectContaining({depth: 1, marker: '4.', runs: [{text: 'three'}]}),
    ]);
  });

  it('reads Markdown with single line breaks, bare addresses and markup in it', () => {
    const blocks = parseRichText(markdownToHtml('**Warm** up\nsee https://x.y\n\n<u>now</u><script>x</script>'));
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

it('RichTextContent draws looks, links and lists', () => {
  render(<RichTextContent isMarkdown text={'# Week 5\n\n1. Rest **well**\n2. See [the plan](https://x.y)'} />);
  expect(screen.getByRole('header', {name: 'Week 5'})).toBeTruthy();
  expect(screen.getByText('well')).toHaveStyle({fontFamily: 'Inter-Bold'});
  expect(screen.getByRole('link', {name: 'the plan'})).toBeTruthy();
  expect(screen.getByText('2.')).toBeTruthy();
});

it('RichTextContent makes links of addresses that nobody has marked', async () => {
  render(
    <RichTextContent text="<p>Read <b>more</b> on www.vexia.com, or in <a href='https://x.y'>the plan</a>.</p>" />,
  );
  expect(await screen.findByRole('link', {name: 'www.vexia.com'})).toBeVisible();
  expect(screen.getAllByRole('link')).toHaveLength(2);
});
