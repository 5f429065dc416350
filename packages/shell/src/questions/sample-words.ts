/** Words for tests: each text is its own key, so a test sees which one is shown where. */
import type { FileDialogWords } from './words.ts';

/**
 * The type asks for every word, so one missing here doesn't compile.
 */
export const SAMPLE_WORDS: FileDialogWords = {
  ...texts('open', 'save', 'cancel', 'name', 'fileType', 'up', 'location', 'typeLocation', 'newFolder', 'create'),
  ...texts('folderName', 'places', 'emptyFolder', 'noneOfType', 'replace', 'nameRefused', 'nameTooLong', 'menuBar'),
  columns: texts('name', 'size', 'modified'),
  placeNames: texts('home', 'desktop', 'documents', 'downloads', 'music', 'pictures', 'videos', 'computer'),
  // Words with arguments put the key first: `replaceQuestion('a.txt')` gives "replaceQuestion
  // a.txt", and a test sees both the text and what it was given.
  replaceQuestion: (name) => `replaceQuestion ${name}`,
  replaceFile: (folder) => `replaceFile ${folder}`,
  missing: (name) => `missing ${name}`,
  forbidden: (name) => `forbidden ${name}`,
  unreadable: (name, detail) => `unreadable ${name} ${detail}`,
  nameTaken: (name) => `nameTaken ${name}`,
  writeProtected: (folder) => `writeProtected ${folder}`,
  notCreated: (name, detail) => `notCreated ${name} ${detail}`,
};

/**
 * Key is inferred from the arguments as literal names, so `texts('up')` has the type `{ readonly
 * up: string }` and the value `{ up: 'up' }`. The cast is needed because `Object.fromEntries`
 * forgets which keys it was given.
 */
function texts<Key extends string>(...keys: Key[]): { readonly [Each in Key]: string } {
  const entries: readonly (readonly [string, string])[] = keys.map((key) => [key, key]);
  return Object.fromEntries(entries) as { readonly [Each in Key]: string };
}
