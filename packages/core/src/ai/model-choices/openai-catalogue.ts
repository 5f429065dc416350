/** OpenAI's models, from its own list of them. Their names say everything. */
import { ownEntry, type PlainRecord, recordsIn } from '../../base/data/plain-data.ts';
import { GPT_IMAGE, GPT_IMAGE_LINES, GPT_LINES } from './model-lines.ts';
import type { CloudModel, ImageModel, ModelCatalogue, TextModel } from './models.ts';
import { capitalized, versionAt } from './versions.ts';

/**
 * Anchored at both ends, so an id without a variant, or with anything after it, isn't taken.
 */
const FORM = /^gpt-(image-)?(\d+(?:\.\d+)*)-([a-z]+)$/;

/** @param now in milliseconds: what is withdrawn by then isn't offered */
export function openAiCatalogue(pages: readonly PlainRecord[], now: number): ModelCatalogue {
  const [text, image]: [TextModel[], ImageModel[]] = [[], []];
  for (const entry of pages.flatMap(({ data }) => recordsIn(data))) {
    // A missing id becomes the text “undefined”, which doesn't match, and the empty list then
    // leaves model undefined.
    const [model, isImage, number = '', variant = ''] = FORM.exec(String(entry.id)) ?? [];
    const end = timeOf(entry.shutdown_date);
    // A model that ends exactly now is already gone. One with a later end stays, marked as
    // retiring; one without a readable end stays unmarked.
    if (model === undefined || (end !== undefined && end <= now)) continue;
    const name = isImage ? 'GPT Image' : 'GPT';
    // The tier is absent because it depends on the table that knows the variant. From
    // gpt-image-2.5-flare come the label “GPT Image 2.5 Flare” and the line “GPT Image Flare”.
    const known: Omit<CloudModel, 'tier'> = {
      provider: 'openai',
      model,
      label: `${name}${isImage ? ' ' : '-'}${number} ${capitalized(variant)}`,
      line: `${name} ${capitalized(variant)}`,
      version: versionAt(number) ?? [],
      preview: false,
      ...(typeof entry.created === 'number' && { released: entry.created * 1000 }),
      ...(end !== undefined && { retiring: true }),
    };
    // Each kind looks only in its own table, so a model lands in one list at most, and in none if
    // its variant is unknown there.
    const imageTier = isImage && ownEntry(GPT_IMAGE_LINES, variant);
    const textLine = isImage ? undefined : ownEntry(GPT_LINES, variant);
    if (imageTier) image.push({ ...known, ...GPT_IMAGE, tier: imageTier });
    if (textLine) text.push({ ...known, ...textLine, agent: true });
  }
  return { text, image };
}

/** Of a date, or of seconds since 1970. */
function timeOf(value: unknown): number | undefined {
  // Seconds are scaled to milliseconds to be comparable with now; other types become NaN and then
  // undefined.
  const time = typeof value === 'number' ? value * 1000 : typeof value === 'string' ? Date.parse(value) : Number.NaN;
  return Number.isNaN(time) ? undefined : time;
}
