/** The formula or the diagram whose code is being written. */
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import { createStore } from 'zustand/vanilla';

export interface CodePictureSheet extends PictureSource {
  readonly sessionId: string;
  readonly slideId: string;
  /** The picture that gets another code; a new one has none. `code` is what it had when the sheet opened. */
  readonly objectId?: string;
}

export const codePictureSheet = createStore<{ readonly sheet: CodePictureSheet | null }>(() => ({ sheet: null }));

/** Code that was typed and not used yet. Whoever leaves the sheet with Escape finds it there the next time. */
const typed = new Map<string, string>();

const placeOf = ({ sessionId, type, objectId, code }: CodePictureSheet): string =>
  JSON.stringify([sessionId, type, objectId, code]);

export const codeTypedIn = (sheet: CodePictureSheet): string => typed.get(placeOf(sheet)) ?? sheet.code;

/** @param code null when it has been used, or isn't wanted any more */
export function keepTypedCode(sheet: CodePictureSheet, code: string | null): void {
  if (code === null || code.trim() === '') typed.delete(placeOf(sheet));
  else typed.set(placeOf(sheet), code);
}
