import MarkdownIt from 'markdown-it';

// Old texts contain raw HTML. `parseRichText` sanitizes it.
const markdown = new MarkdownIt({html: true, breaks: true, linkify: true});

export const markdownToHtml = (text: string) => markdown.render(text);
