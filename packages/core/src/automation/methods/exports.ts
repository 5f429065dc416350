/** Files that other programs read, made of a whole presentation. */
import type { AgentIssue } from '../../issues/agent-issue.ts';
import { LONGEST_DELAY } from '../../objects/motion-defaults.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  readAbsolutePath,
  readBoolean,
  readOneOf,
  readRecord,
} from '../field-checks.ts';
import {
  EXPORT_FORMATS,
  type ExportFormat,
  MOVIE_CODECS,
  MOVIE_RESOLUTIONS,
  movieFileEnding,
  type MovieExportOptions,
  readMovieOptions,
} from '../movie-options.ts';
import { POWERPOINT_REPORT, type PowerPointReport } from '../powerpoint-report.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';
import { ISSUE_DEFINITIONS, ISSUES } from './file-results.ts';

/**
 * What the check of RUN_EXPORT gives. A request for a movie has the movie options, and a request
 * for another format has none; the type alone doesn't say so.
 */
export interface ExportRequest {
  readonly format: ExportFormat;
  /**
   * An absolute path. Except for "png", which fills a folder, it ends in the format's file ending,
   * in small or capital letters.
   */
  readonly output: string;
  /** Words that are partly hidden may stay so. */
  readonly confirmHiddenText?: boolean;
  /** Of a movie, and of nothing else. */
  readonly movie?: MovieExportOptions;
}

export interface ExportedFiles {
  /**
   * Absolute paths. A list because "png" writes a picture for each slide, where the other formats
   * name one file.
   */
  readonly outputFiles: readonly string[];
  /** What they show otherwise than it is written, such as words among the figures of a chart. */
  readonly issues?: readonly AgentIssue[];
  /** Of a PowerPoint file. */
  readonly report?: PowerPointReport;
}

/**
 * Gives both delays of a movie the same range, from 0 to LONGEST_DELAY. The argument completes the
 * sentence: 'a click' makes "Seconds before a click, where the presentation would wait for its
 * presenter."
 */
const delaySchema = (what: string) => ({
  type: 'number',
  minimum: 0,
  maximum: LONGEST_DELAY,
  description: `Seconds before ${what}, where the presentation would wait for its presenter.`,
});

/**
 * The inputSchema describes each field by itself. How they depend on each other, that a movie
 * needs its options and that the output's ending fits the format, is only in its words, and check
 * enforces it.
 */
export const RUN_EXPORT = {
  kind: 'presentation',
  title: 'Export the presentation',
  description:
    'Writes the presentation as a PDF, a PowerPoint file, a movie, or a folder of PNG pictures, without its skipped ' +
    'slides. Only a PowerPoint file has them, as hidden slides. What would lack a slide, an object, a photo or a figure ' +
    'is refused, and named. Nothing is ever replaced: name a new place outside every presentation.',
  hints: toolHints(true, false, false, false),
  inputSchema: requestSchema(
    {
      format: { enum: EXPORT_FORMATS, description: 'What is written.' },
      output: textSchema(
        'An absolute path: of a new file ending in .pdf, .pptx, .mp4, or .mov for "prores4444", or of a new or empty ' +
          'folder for "png".',
      ),
      confirmHiddenText: {
        type: 'boolean',
        description: 'True writes it although some words are partly hidden, or some figures of a chart have no room.',
      },
      movie: {
        ...requestSchema(
          {
            resolution: { enum: MOVIE_RESOLUTIONS, description: 'The pixels of the picture’s shorter side.' },
            'slide-delay': delaySchema('the next slide'),
            'click-delay': delaySchema('a click'),
            slides: {
              ...requestSchema({ first: { type: 'integer', minimum: 1 }, last: { type: 'integer', minimum: 1 } }, [
                'first',
                'last',
              ]),
              description: 'The numbers of the first and the last slide; all when left out.',
            },
            codec: { enum: MOVIE_CODECS, description: '"h264" when left out.' },
            transparentBackground: { type: 'boolean', description: 'Needs the codec "prores4444".' },
          },
          ['resolution', 'slide-delay', 'click-delay'],
        ),
        description: 'A movie needs it, and nothing else takes it.',
      },
    },
    ['format', 'output'],
  ),
  resultSchema: resultSchema(
    'What was written.',
    {
      outputFiles: { type: 'array', items: { type: 'string' }, description: 'The files, by their absolute paths.' },
      issues: {
        ...ISSUES,
        description: 'What is shown otherwise than it is written: a chart shows nothing for "n/a", say.',
      },
      report: POWERPOINT_REPORT,
    },
    ['issues', 'report'],
    ISSUE_DEFINITIONS,
  ),
  unhurried: true,
  afterLostAnswer:
    'A movie export stops when the connection closes. An export in another format can still finish. Check the output ' +
    'path before you try again.',
  // Goes from the format to the keys, then to the options, and last to the output's ending, since
  // each step needs what the one before has read.
  check(params, { at, isAbsolute }): ExportRequest {
    const takes = 'takes { format, output, confirmHiddenText?, movie? }. Only a movie takes "movie".';
    const request = readRecord(params, at, takes);
    const format = readOneOf(request.format, `${at}.format`, EXPORT_FORMATS);
    // For a movie, "movie" is a needed key. For other formats it is in neither list, so giving it
    // is refused instead of being passed over. confirmHiddenText may come with each format.
    assertKeys(request, at, ['format', 'output', ...(format === 'movie' ? ['movie'] : [])], ['confirmHiddenText']);
    const output = readAbsolutePath(request.output, `${at}.output`, isAbsolute, 'must be an absolute path.');
    // Options that weren't given add no key, so the request handed on has only what was asked for.
    const options = {
      ...optionalField(request, 'confirmHiddenText', at, readBoolean),
      ...optionalField(request, 'movie', at, readMovieOptions),
    };
    // Has to come after the options are read, as a movie's ending depends on its codec: .mov for
    // "prores4444", .mp4 otherwise.
    const ending = fileEnding(format, options.movie);
    // Compares in small letters, so "/talks/Intro.PDF" is accepted for "pdf", while the request
    // keeps the path as it was written. With "png" there is no ending, and the test is skipped.
    if (ending && !output.toLowerCase().endsWith(`.${ending}`)) {
      throw fieldRefusal(`${at}.output`, `must be an absolute path of a .${ending} file.`);
    }
    return { format, output, ...options };
  },
} satisfies AgentMethod;

/**
 * A movie's options decide its ending. The formats that aren't named here serve as their own
 * ending, as "pdf" does for .pdf, so a new format whose name differs from its ending needs a case
 * of its own.
 */
function fileEnding(format: ExportFormat, movie: MovieExportOptions | undefined): string | undefined {
  if (format === 'movie') return movieFileEnding(movie);
  return format === 'png' ? undefined : format; // pictures fill a folder
}
