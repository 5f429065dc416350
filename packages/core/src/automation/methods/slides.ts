/** Looking at slides without changing them. */
import { type AgentMethod, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  readAbsolutePath,
  readId,
  readRecord,
  readSeconds,
  readWholeNumber,
} from '../field-checks.ts';
import { AUTOMATION_LIMITS } from '../limits.ts';
import type { AgentIssue } from '../../issues/agent-issue.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';
import { ISSUE_DEFINITIONS, ISSUES } from './file-results.ts';

/**
 * Bounds longestEdge in the schema, in the check and in the words of its refusal, so that the
 * three can't drift apart.
 */
const { longestEdge: MOST_PIXELS } = AUTOMATION_LIMITS;

/**
 * Leaving a key out isn't the same as 0. { slideId, click: 0 } asks for the slide before its first
 * click, and without click all of them have been played. { slideId, time: 2 } therefore means two
 * seconds after the last click.
 */
export interface RenderRequest {
  readonly slideId: string;
  /** How many clicks have been played. Otherwise all. */
  readonly click?: number;
  /** Seconds after the click. Otherwise everything has come to rest. */
  readonly time?: number;
  /**
   * Left undefined by check when it isn't given; the 1280 that the schema tells of isn't filled in
   * here.
   */
  readonly longestEdge?: number;
  /** The file that takes the picture instead of the answer. */
  readonly output?: string;
}

export interface RenderedSlide {
  readonly slideId: string;
  /**
   * There in every answer, also when the request named no click, so that a program learns how many
   * were played.
   */
  readonly click: number;
  /** Of a picture that was asked for by click or time. */
  readonly time?: number;
  readonly width: number;
  readonly height: number;
  /** What is missing in the picture, or looks otherwise than it was meant. */
  readonly issues?: readonly AgentIssue[];
  /**
   * Not listed among the properties of the result schema: RENDER_SLIDE names it as its
   * pictureField, and the picture comes beside the facts. When the request gives an output, the
   * picture goes to that file instead.
   */
  readonly image?: { readonly mimeType: string; readonly data: string };
  readonly outputFiles?: readonly string[];
}

/**
 * The optional fields of RenderedSlide have to stand in the list after the result's properties, as
 * time, issues and outputFiles do; otherwise an answer without them wouldn't fit the schema.
 * ISSUE_DEFINITIONS go along for the entries of issues.
 */
export const RENDER_SLIDE = {
  kind: 'presentation',
  title: 'Make a picture of a slide',
  description:
    'Gives a picture of a slide as its last click leaves it, or at any moment of its show. Look at every slide that you changed: words may run past ' +
    'their frames, and objects may cover one another.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
      click: {
        type: 'integer',
        minimum: 0,
        description: 'How many clicks have been played: 0 for the slide before its first one.',
      },
      time: {
        type: 'number',
        minimum: 0,
        description: 'Seconds after the click. Without it the picture shows how the click leaves the slide.',
      },
      longestEdge: {
        type: 'integer',
        minimum: 1,
        maximum: MOST_PIXELS,
        description: 'The pixels of the picture’s longer side; 1280 when left out.',
      },
      output: textSchema('A new .png file outside every presentation, as an absolute path. The answer then names it.'),
    },
    ['slideId'],
  ),
  resultSchema: resultSchema(
    'The picture, which comes beside these facts or stands in the output file.',
    {
      slideId: textSchema('The slide.'),
      click: { type: 'integer', description: 'How many clicks have been played.' },
      time: {
        type: 'number',
        description: 'The seconds after the last of them, when a click or a time was asked for.',
      },
      width: { type: 'integer', description: 'The picture’s width in pixels.' },
      height: { type: 'integer', description: 'The picture’s height in pixels.' },
      issues: {
        ...ISSUES,
        description: 'What is missing in the picture or looks otherwise than it was meant: a file can’t be read, say.',
      },
      outputFiles: { type: 'array', items: { type: 'string' }, description: 'The file that was written.' },
    },
    ['time', 'issues', 'outputFiles'],
    ISSUE_DEFINITIONS,
  ),
  pictureField: 'image',
  // Tests the limits of the input schema once more in code, with words of its own for each
  // refusal. A limit that changes in one has to change in the other.
  check(params, { at, isAbsolute }): RenderRequest {
    const request = readRecord(params, at, 'takes { slideId, click?, time?, longestEdge?, output? }.');
    assertKeys(request, at, ['slideId'], ['click', 'time', 'longestEdge', 'output']);
    const pixels = `must be a whole number of pixels from 1 to ${MOST_PIXELS}.`;
    // Optional keys are spread in, so one that was left out is absent from the result and its
    // meaning is settled later. A click of -1 or 1.5 is refused, and 0 is taken.
    return {
      slideId: readId(request.slideId, `${at}.slideId`),
      ...optionalField(request, 'click', at, (value, place) =>
        readWholeNumber(value, place, { minimum: 0, words: 'must be a whole number from 0.' }),
      ),
      ...optionalField(request, 'time', at, readSeconds),
      ...optionalField(request, 'longestEdge', at, (value, place) =>
        readWholeNumber(value, place, { minimum: 1, maximum: MOST_PIXELS, words: pixels }),
      ),
      ...optionalField(request, 'output', at, (value, place) => {
        // Used for both refusals below, so a relative path and a path with another ending get the
        // same answer.
        const words = 'must be an absolute path of a .png file.';
        const path = readAbsolutePath(value, place, isAbsolute, words);
        // Lower case serves the comparison alone: /a/Slide.PNG passes and is returned with its
        // spelling unchanged, which matters where file names are case-sensitive.
        if (!path.toLowerCase().endsWith('.png')) throw fieldRefusal(place, words);
        return path;
      }),
    };
  },
} satisfies AgentMethod;
