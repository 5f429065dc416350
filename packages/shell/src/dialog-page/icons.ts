/** The icons of questions: lines on a grid of 16, drawn in the colour of the text beside them. */

const PATHS = {
  info: 'M8 7.5v3.5M8 5v.01M14 8A6 6 0 1 1 2 8a6 6 0 0 1 12 0Z',
  question: 'M6.2 6.3a1.9 1.9 0 0 1 3.7.6c0 1.2-1.9 1.5-1.9 2.6M8 11.3v.01M14 8A6 6 0 1 1 2 8a6 6 0 0 1 12 0Z',
  warning: 'M8 6.5v3M8 11.5v.01M7.1 2.9 1.9 12a1 1 0 0 0 .9 1.5h10.4a1 1 0 0 0 .9-1.5L8.9 2.9a1 1 0 0 0-1.8 0Z',
  error: 'M8 5v3.5M8 11v.01M5.5 2h5L14 5.5v5L10.5 14h-5L2 10.5v-5L5.5 2Z',
  refused: 'M8 5v3.5M8 11v.01M14 8A6 6 0 1 1 2 8a6 6 0 0 1 12 0Z',
  up: 'M8 12.5v-9M4 7.5l4-4 4 4',
  next: 'm6.5 4.5 3.5 3.5-3.5 3.5',
  down: 'm4.5 6.5 3.5 3.5 3.5-3.5',
  check: 'm3.5 8.5 3 3 6-7',
  'new-folder': 'M13.5 8V6a1 1 0 0 0-1-1H8L6.5 3h-3a1 1 0 0 0-1 1v7.5a1 1 0 0 0 1 1h5M12 10v4M10 12h4',
  folder: 'M2 4.5a1 1 0 0 1 1-1h3L7.5 5H13a1 1 0 0 1 1 1v6a1 1 0 0 1-1 1H3a1 1 0 0 1-1-1Z',
  document: 'M2 3h12M3 3v7.5h10V3M8 10.5v1M5.5 14 8 11.5l2.5 2.5M5.5 6h5',
  file: 'M9 2H4.5a1 1 0 0 0-1 1v10a1 1 0 0 0 1 1h7a1 1 0 0 0 1-1V5.5ZM9 2v3.5h3.5',
  picture: 'M3 3h10v10H3ZM3.5 11.5 6.5 8l2 2.2L10 9l2.5 3M10 6v.01',
  sound:
    'M6 12V4l7-1.5v8M6 12a1.7 1.5 0 1 1-3.4 0A1.7 1.5 0 0 1 6 12ZM13 10.5a1.7 1.5 0 1 1-3.4 0 1.7 1.5 0 0 1 3.4 0Z',
  film: 'M2.5 3.5h11v9h-11ZM6.8 6v4l3.4-2Z',
  home: 'M2.5 7.5 8 3l5.5 4.5M4 6.5V13h3v-3.5h2V13h3V6.5',
  desktop: 'M2.5 3h11v7.5h-11ZM8 10.5V13M5.5 13h5',
  documents: 'M9 2H4.5a1 1 0 0 0-1 1v10a1 1 0 0 0 1 1h7a1 1 0 0 0 1-1V5.5ZM9 2v3.5h3.5M6 8.5h4M6 11h4',
  downloads: 'M8 2.5V10M4.5 7 8 10.5 11.5 7M3 13.5h10',
  music:
    'M6 12V4l7-1.5v8M6 12a1.7 1.5 0 1 1-3.4 0A1.7 1.5 0 0 1 6 12ZM13 10.5a1.7 1.5 0 1 1-3.4 0 1.7 1.5 0 0 1 3.4 0Z',
  pictures: 'M3 3h10v10H3ZM3.5 11.5 6.5 8l2 2.2L10 9l2.5 3M10 6v.01',
  videos: 'M2.5 3.5h11v9h-11ZM6.8 6v4l3.4-2Z',
  drive: 'M2.5 9.5h11V13h-11ZM2.5 9.5l2-6h7l2 6M11 11.3v.01',
} as const;

/**
 * Taken from the keys of PATHS, so a new path is a new name at once, and a removed one fails to
 * compile wherever it is still asked for.
 */
export type IconName = keyof typeof PATHS;

const SVG = 'http://www.w3.org/2000/svg';

/**
 * Both elements need the SVG namespace: plain createElement would make unknown HTML elements of
 * them, which draw nothing.
 */
export function icon(name: IconName): SVGSVGElement {
  const picture = document.createElementNS(SVG, 'svg');
  picture.setAttribute('viewBox', '0 0 16 16');
  // Screen readers skip the picture, so what it means must also be said in words or by a role.
  picture.setAttribute('aria-hidden', 'true');
  // The name is also a class, so it may hold no space: classList.add throws on one.
  picture.classList.add('icon', name);
  const lines = document.createElementNS(SVG, 'path');
  lines.setAttribute('d', PATHS[name]);
  picture.append(lines);
  return picture;
}

/**
 * The first pattern that fits decides. Each is tied to the end of the name and ignores case:
 * "Photo.JPG" is a picture, while "photo.jpg.zip" fits none. Keep the g flag away, since test()
 * would then remember its position between calls.
 */
const FILE_ICONS: readonly (readonly [IconName, RegExp])[] = [
  ['picture', /\.(png|jpe?g|gif|webp|avif|svg|heic|tiff?|bmp)$/i],
  ['film', /\.(mp4|mov|webm|mkv|avi|m4v)$/i],
  ['sound', /\.(mp3|wav|m4a|aac|flac|ogg|opus)$/i],
  ['documents', /\.(md|txt|pdf|html?|docx?|pptx?|json|velc)$/i],
];

/**
 * Goes by the name alone, not by what the file holds: "notes.md" gives "documents", and a name
 * without a listed ending, such as "README", gives "file".
 */
export function iconOfFile(name: string): IconName {
  return FILE_ICONS.find(([, endings]) => endings.test(name))?.[0] ?? 'file';
}
