/** The clipboard of the system, as this page reaches it. Records of our own lie there under types that browsers pass on. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';

/** Browsers keep such types apart from their own, and give them to every page that asks. */
const OWN = {
  objects: 'web application/x-velmora-objects',
  slides: 'web application/x-velmora-slides',
  keyframes: 'web application/x-velmora-keyframes',
} as const;

export type OwnKind = keyof typeof OWN;

/**
 * Collecting what is copied takes a moment. Whoever pastes right after it means just that, in another window as well, so
 * all windows wait for it.
 */
const COPYING = 'clipboard';

export function copied<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = work();
  void navigator.locks.request(COPYING, () => result.catch(() => undefined));
  return result;
}

export async function writeClipboard(kind: OwnKind, record: string, words: string, html?: string): Promise<void> {
  const items = {
    [OWN[kind]]: new Blob([record], { type: OWN[kind].slice('web '.length) }),
    // Other applications take at least the words.
    ...(words !== '' && { 'text/plain': new Blob([words], { type: 'text/plain' }) }),
    ...(html !== undefined && { 'text/html': new Blob([html], { type: 'text/html' }) }),
  };
  try {
    await navigator.clipboard.write([new ClipboardItem(items)]);
  } catch (cause) {
    throw new AuthorError(text.presentationRuntime.notCopied, { cause }); // what is cut stays
  }
}

/** What lies on the clipboard, read at once: it may hold something else a moment later. */
export interface ClipboardContents {
  readonly objects?: string;
  readonly slides?: string;
  readonly keyframes?: string;
  readonly html?: string;
  readonly text?: string;
  readonly picture?: Blob;
}

export async function readClipboard(): Promise<ClipboardContents> {
  await navigator.locks.request(COPYING, () => undefined);
  // With `unsanitized`, spreadsheets still tell how they write numbers.
  const options = { unsanitized: ['text/html'] };
  const read = navigator.clipboard.read as (options?: object) => Promise<ClipboardItems>;
  const [item] = await read.call(navigator.clipboard, options);
  if (!item) return {};
  const textOf = async (type: string) =>
    item.types.includes(type) ? (await item.getType(type)).text() : Promise.resolve(undefined);
  const picture = item.types.find((type) => /^image\/(?!svg)/.test(type));
  const [objects, slides, keyframes, html, text] = await Promise.all(
    [OWN.objects, OWN.slides, OWN.keyframes, 'text/html', 'text/plain'].map(textOf),
  );
  return {
    ...(objects !== undefined && { objects }),
    ...(slides !== undefined && { slides }),
    ...(keyframes !== undefined && { keyframes }),
    ...(html !== undefined && { html }),
    ...(text !== undefined && { text }),
    ...(picture !== undefined && { picture: await item.getType(picture) }),
  };
}
