/** What whoever exported a PowerPoint file is told of it: authors in the window, and programs as an answer. */
import type { JsonSchema } from '../values/json-schema.ts';
import { listSchema, numberSchema, requestSchema, textSchema } from './schemas.ts';

export interface PowerPointReport {
  readonly slideCount: number;
  /** The typefaces that the file carries. */
  readonly embeddedFonts: readonly string[];
  /** The families of the theme that it doesn't. */
  readonly fontsNotEmbedded: readonly string[];
  readonly warnings: readonly ConversionWarning[];
}

/** What PowerPoint shows differently, and what others find in the file. */
export interface ConversionWarning {
  readonly sentence: string;
  /** Absent for what concerns the whole file. */
  readonly slideId?: string;
  readonly objectId?: string;
}

const WARNING = requestSchema(
  { sentence: textSchema('What it is.'), slideId: textSchema('The slide.'), objectId: textSchema('The object.') },
  ['sentence'],
);

export const POWERPOINT_REPORT: JsonSchema = {
  ...requestSchema(
    {
      slideCount: numberSchema('How many slides the file has, with the skipped ones.'),
      embeddedFonts: listSchema('The fonts in the file.', { type: 'string' }),
      fontsNotEmbedded: listSchema('The fonts of the theme that aren’t in it.', { type: 'string' }),
      warnings: listSchema('What looks or moves otherwise in PowerPoint, and what others can read there.', WARNING),
    },
    ['slideCount', 'embeddedFonts', 'fontsNotEmbedded', 'warnings'],
  ),
  description: 'Of a PowerPoint file. Tell the author what matters of it.',
};
