/*
 * Checks the rules for image sizes, content types and attachment types with tables of inputs and
 * expected results, without mocks.
 */
import {mimeTypeToType} from './attachmentType';
import {fitImage} from './fitImage';
import {getContentType} from './getContentType';

/**
 * The ratio is 2, so a width of 300 gives a height of 150. A maximum height of 100 then reduces
 * the result to 200 by 100.
 */
const wide = {width: 1200, height: 600};

it.each([
  ['a width', {width: 300}, {width: 300, height: 150}],
  ['a width and a maximum height', {width: 300, maxHeight: 100}, {width: 200, height: 100}],
  ['a height', {height: 148}, {width: 296, height: 148}],
  ['a height and a maximum width', {height: 148, maxWidth: 100}, {width: 100, height: 50}],
  ['a height, ignoring a width of 0', {width: 0, height: 148}, {width: 296, height: 148}],
  ['a width and a height', {width: 100, height: 148}, {width: 100, height: 148}],
  ['no limits', {}, undefined],
])('fits an image into %s', (_name, limits, size) => {
  expect(fitImage(wide, limits)).toEqual(size);
});

// The last dot counts and upper case is kept. Dots in a folder name don't make an extension, so
// "42" falls back to "mp4".
it.each([
  ['file:///cache/IMG_1.JPG', 'image', 'image/JPG'],
  ['file:///cache/photo.edited.jpg', 'image', 'image/jpg'],
  ['file:///data/com.vexia.app/cache/42', 'video', 'video/mp4'],
])('returns the content type of %s', (uri, fileType, contentType) => {
  expect(getContentType(uri, fileType)).toBe(contentType);
});

it.each([
  ['image/png', 'image'],
  ['application/pdf', 'pdf'],
  ['audio/mp4', 'audio'],
  ['text/plain', 'video'],
])('treats %s as %s', (mimeType, type) => {
  expect(mimeTypeToType(mimeType)).toBe(type);
});
