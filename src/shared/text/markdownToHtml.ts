import MarkdownIt from 'markdown-it';

// Old texts were written in an editor that left markup in them. What may be shown of it is decided after this.
const markdown = new MarkdownIt({html: true, breaks: true, linkify: true});

export const markdownToHtml = (text: string) => markdown.render(text);
