/** Looking at slides without changing them. */
import { type AgentMethod, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  readAbsolutePath,
  readId,
  readRecord,
  readWholeNumber,
} from '../field-checks.ts';
import { AUTOMATION_LIMITS } from '../limits.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';

const { longestEdge: MOST_PIXELS } = AUTOMATION_LIMITS;

export interface RenderRequest {
  readonly slideId: string;
  readonly longestEdge?: number;
  /** The file that takes the picture instead of the answer. */
  readonly output?: string;
}

export interface RenderedSlide {
  readonly slideId: string;
  readonly width: number;
  readonly height: number;
  readonly image?: { readonly mimeType: string; readonly data: string };
  readonly outputFiles?: readonly string[];
}

export const RENDER_SLIDE = {
  kind: 'presentation',
  title: 'Make a picture of a slide',
  description:
    'Gives a picture of a slide as its last click leaves it. Look at every slide that you changed: words may run past ' +
    'their frames, and objects may cover one another.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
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
      width: { type: 'integer', description: 'The picture’s width in pixels.' },
      height: { type: 'integer', description: 'The picture’s height in pixels.' },
      outputFiles: { type: 'array', items: { type: 'string' }, description: 'The file that was written.' },
    },
    ['outputFiles'],
  ),
  pictureField: 'image',
  check(params, { at, isAbsolute }): RenderRequest {
    const request = readRecord(params, at, 'takes { slideId, longestEdge?, output? }.');
    assertKeys(request, at, ['slideId'], ['longestEdge', 'output']);
    const pixels = `must be a whole number of pixels from 1 to ${MOST_PIXELS}.`;
    return {
      slideId: readId(request.slideId, `${at}.slideId`),
      ...optionalField(request, 'longestEdge', at, (value, place) =>
        readWholeNumber(value, place, { minimum: 1, maximum: MOST_PIXELS, words: pixels }),
      ),
      ...optionalField(request, 'output', at, (value, place) => {
        const words = 'must be an absolute path of a .png file.';
        const path = readAbsolutePath(value, place, isAbsolute, words);
        if (!path.toLowerCase().endsWith('.png')) throw fieldRefusal(place, words);
        return path;
      }),
    };
  },
} satisfies AgentMethod;
