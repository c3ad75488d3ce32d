import {mimeTypeToType} from './attachmentType';
import {fitImage} from './fitImage';
import {getContentType} from './getContentType';

const wide = {width: 1200, height: 600};

it.each([
  ['the width alone', {width: 300}, {width: 300, height: 150}],
  ['the width, with a lower limit for the height', {width: 300, maxHeight: 100}, {width: 200, height: 100}],
  ['the height alone', {height: 148}, {width: 296, height: 148}],
  ['the height, with a lower limit for the width', {height: 148, maxWidth: 100}, {width: 100, height: 50}],
  ['a width of 0', {width: 0, height: 148}, {width: 296, height: 148}],
  ['both', {width: 100, height: 148}, {width: 100, height: 148}],
  ['nothing', {}, undefined],
])('a picture is fitted to %s', (_name, wishes, size) => {
  expect(fitImage(wide, wishes)).toEqual(size);
});

it.each([
  ['file:///cache/IMG_1.JPG', 'image', 'image/JPG'],
  ['file:///cache/photo.edited.jpg', 'image', 'image/jpg'],
  ['file:///data/com.vexia.app/cache/42', 'video', 'video/mp4'],
])('the content type of %s', (uri, fileType, contentType) => {
  expect(getContentType(uri, fileType)).toBe(contentType);
});

it.each([
  ['image/png', 'image'],
  ['application/pdf', 'pdf'],
  ['audio/mp4', 'audio'],
  ['text/plain', 'video'],
])('%s is shown as %s', (mimeType, type) => {
  expect(mimeTypeToType(mimeType)).toBe(type);
});
