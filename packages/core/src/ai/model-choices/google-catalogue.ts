/** Google's models, from its own list of them. */
import { ownEntry, type PlainRecord, recordsIn } from '../../base/data/plain-data.ts';
import { GEMINI_IMAGE, GEMINI_IMAGE_LINES, GEMINI_LINES } from './model-lines.ts';
import type { ImageModel, ModelCatalogue, TextModel } from './models.ts';
import { capitalized, versionAt } from './versions.ts';

/**
 * Takes off the mark of a preview with any digits after it: gemini-2.5-flash-lite-preview-09-2025
 * becomes gemini-2.5-flash-lite.
 */
const PREVIEW = /-preview(?:-[\d-]+)?$/;
const BANANA = /^nano-banana-(\d+(?:\.\d+)*)$/;
/**
 * The variant matches as little as it can, so that a closing “-image” lands in its own group:
 * gemini-3-pro-image gives 3, pro and -image.
 */
const GEMINI = /^gemini-(\d+(?:\.\d+)*)-([a-z]+(?:-[a-z]+)*?)(-image)?$/;

/** Since this version, models take pictures and tools together. */
const FIRST_WITH_TOOLS = 3;

export function googleCatalogue(pages: readonly PlainRecord[]): ModelCatalogue {
  const [text, image]: [TextModel[], ImageModel[]] = [[], []];
  for (const entry of pages.flatMap(({ models }) => recordsIn(models))) {
    const { name, displayName, supportedGenerationMethods: methods, thinking } = entry;
    if (typeof name !== 'string' || !Array.isArray(methods) || !methods.includes('generateContent')) continue;
    const model = name.replace(/^models\//, '');
    const form = model.replace(PREVIEW, '');
    const [, banana] = BANANA.exec(form) ?? [];
    // The defaults let a banana id pass through the same path: nano-banana-3 doesn't match here,
    // so number and isImage both become “3” and the variant “banana”. If neither pattern matched,
    // number stays undefined and the entry is skipped.
    const [, number = banana, variant = 'banana', isImage = banana] = GEMINI.exec(form) ?? [];
    if (number === undefined) continue;
    const label = typeof displayName === 'string' && displayName !== '' ? displayName : model;
    const version = versionAt(number) ?? [];
    const known = { provider: 'google', model, label, preview: form !== model } as const;
    const words = variant.split('-').map(capitalized).join('-');
    if (isImage === undefined) {
      const line = ownEntry(GEMINI_LINES, variant);
      if (!line) continue;
      // Version 2.5 has major 2, below FIRST_WITH_TOOLS, and so gets neither levels nor tools.
      const [major = 0] = version;
      text.push({
        ...known,
        line: lineOf(label, `Gemini ${words}`),
        tier: line.tier,
        version,
        levels: thinking === false ? [] : major >= FIRST_WITH_TOOLS ? line.levels : [],
        agent: major >= FIRST_WITH_TOOLS,
      });
    } else {
      // Image variants have their own table, in which “banana” is a key too; an unknown variant is
      // left out.
      const tier = ownEntry(GEMINI_IMAGE_LINES, variant);
      if (!tier) continue;
      const line = lineOf(label, banana === undefined ? `Gemini ${words} Image` : 'Nano Banana');
      // The names changed, and began to count anew.
      image.push({ ...known, ...GEMINI_IMAGE, line, tier, version: [banana === undefined ? 0 : 1, ...version] });
    }
  }
  return { text, image };
}

/** A name without its version. */
function lineOf(label: string, fallback: string): string {
  // Words that are only a version or a date go: “Gemini 2.5 Flash-Lite Preview 09-2025” becomes
  // “Gemini Flash-Lite”. A label with nothing else in it gives the fallback.
  const words = label.split(/\s+/).filter((word) => !/^\(?v?\d[\d.-]*\)?$/.test(word) && word !== 'Preview');
  return words.join(' ') || fallback;
}
