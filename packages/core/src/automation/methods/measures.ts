/** Measuring slides without changing them: how their words read, and what their motion does to each value. */
import type { JsonSchema } from '../../values/json-schema.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, fieldRefusal, optionalField, readId, readList, readRecord } from '../field-checks.ts';
import type { AgentMoment } from '../measure-results.ts';
import { MOMENT_SCHEMA, readAnimationMoment } from '../moments.ts';
import { listSchema, requestSchema, resultSchema, textSchema, unionSchema } from '../schemas.ts';

/**
 * Describes two calls that read a slide: one for the contrast of its words, at a moment or at the
 * waits of a show, and one for its animated values at a moment. Each has a `check` that turns an
 * unknown value into a typed request or throws a refusal. The schemas for copies and waits are
 * shared pieces, exported so that other measuring methods describe them in the same way. The
 * measuring itself isn't done here.
 */
export type ContrastRequest =
  | { readonly slideId: string; readonly moment?: AgentMoment }
  | { readonly slideId: string; readonly waits: true };

/**
 * Unlike a contrast request, this one can't do without a moment: there is no fallback to how the
 * last click leaves the slide.
 */
export interface SampleRequest {
  readonly slideId: string;
  readonly moment: AgentMoment;
  /** Otherwise all objects of the slide. */
  readonly objectIds?: readonly string[];
}

export interface SampledSlideValues {
  readonly slideId: string;
  /**
   * The values are `unknown` because different curves hold different kinds of value. A reader has
   * to check one before using it.
   */
  readonly moment: AgentMoment;
  /** By the names of their curves, as files spell them. */
  readonly values: Readonly<Record<string, unknown>>;
}

/**
 * For a string that is always reported but may have no value. The key stays and holds null, which
 * differs from an optional key that is absent.
 */
export const nullable = (description: string): JsonSchema => ({ type: ['string', 'null'], description });

/**
 * Keyed by the id of the copy, with the object that draws it inside. The answers that use it list
 * `copies` as optional.
 */
export const COPIES: JsonSchema = {
  type: 'object',
  description: 'The objects that draw the copies named here, by the ids of the copies.',
  additionalProperties: requestSchema({ original: textSchema('The object.') }, ['original']),
};

/** What tells one wait from another. */
export const WAIT_PLACE = {
  afterClickStepId: nullable('The first step of the click before.'),
  beforeClickStepId: nullable('The first step of the click that ends the wait.'),
  slideTime: { type: 'number', description: 'When everything has settled, on the slide’s clock.' },
  motion: { enum: ['still', 'loop'] },
  period: { type: 'number', description: 'Of a loop, in seconds.' },
  hold: { type: 'object', description: 'Why the 3D objects stay still.' },
} as const satisfies Readonly<Record<string, JsonSchema>>;
/**
 * `period` and `hold` are left out because they don't apply to every wait: a still one has no
 * period. The two step ids are required yet nullable, so a wait without a click on one side says
 * so with null. A new field in `WAIT_PLACE` stays optional until it is named here.
 */
export const WAIT_PLACE_REQUIRED = ['afterClickStepId', 'beforeClickStepId', 'slideTime', 'motion'] as const;

/**
 * Spread into the answer for one moment and into each wait of the other form, so both report
 * contrast alike. The order of `texts` follows the need and not the bare ratio: a text at 3.2 that
 * needs 4.5 comes before one at 2.9 that needs 3. Texts in `unmeasured` have no ratio, so an empty
 * `texts` list alone doesn't mean that the slide reads well.
 */
const CONTRAST = {
  texts: listSchema(
    'The text that falls shortest of its need comes first.',
    requestSchema(
      {
        objectId: textSchema('A text, a shape with words, a table or the label of a chart.'),
        ratio: { type: 'number', description: 'Of the words that read worst, from 1 to 21.' },
        requiredRatio: { enum: [3, 4.5], description: 'What WCAG asks: 3 for large words.' },
      },
      ['objectId', 'ratio', 'requiredRatio'],
    ),
  ),
  unmeasured: listSchema('Texts that are drawn and can’t be measured: look at them.', { type: 'string' }),
};

/**
 * The input schema can't tell that `moment` and `waits` exclude each other, as it requires
 * `slideId` alone. Its descriptions say so, and `check` enforces it.
 */
export const MEASURE_CONTRAST = {
  kind: 'presentation',
  title: 'Measure how words read',
  description:
    'Measures the contrast between the words of a slide and whatever lies behind them, pictures too. Give a moment, or ' +
    '"waits": true for every point where a show holds the slide; without either the slide is measured as its last click leaves it.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
      moment: MOMENT_SCHEMA,
      waits: { const: true, description: 'Measure at every wait. Goes without a moment.' },
    },
    ['slideId'],
  ),
  resultSchema: unionSchema('The contrast of the words.', [
    {
      description: 'At one moment.',
      properties: {
        slideId: textSchema('The slide.'),
        moment: { anyOf: [MOMENT_SCHEMA, { type: 'null' }], description: 'Null for the slide as its steps leave it.' },
        ...CONTRAST,
        copies: COPIES,
      },
      optional: ['copies'],
    },
    {
      description: 'At every wait.',
      properties: {
        slideId: textSchema('The slide.'),
        waits: listSchema(
          'In the order of the show.',
          requestSchema(
            {
              ...WAIT_PLACE,
              ...CONTRAST,
            },
            [...WAIT_PLACE_REQUIRED, 'texts', 'unmeasured'],
          ),
        ),
        copies: COPIES,
      },
      optional: ['copies'],
    },
  ]),
  check(params, { at }): ContrastRequest {
    const words = 'takes { slideId, moment? }, or { slideId, waits: true }.';
    const request = readRecord(params, at, words);
    // The presence of the key decides, not its value. `waits: false` therefore goes on to the
    // second form and is refused there, instead of being taken for a request without waits.
    if (!Object.hasOwn(request, 'waits')) {
      assertKeys(request, at, ['slideId'], ['moment']);
      const slideId = readId(request.slideId, `${at}.slideId`);
      // Without a moment the key is missing from the request, which stands for the slide as its
      // last click leaves it. The answer then reports `moment` as null.
      return { slideId, ...optionalField(request, 'moment', at, readAnimationMoment) };
    }
    // `moment` is let through here so that the test further down can say why it doesn't go with
    // `waits`.
    assertKeys(request, at, ['slideId', 'waits'], ['moment']);
    if (request.waits !== true) throw fieldRefusal(at, `${words} "${at}.waits" must be true or left out.`);
    if (Object.hasOwn(request, 'moment')) throw fieldRefusal(at, `${words} With "waits", give no "moment".`);
    return { slideId: readId(request.slideId, `${at}.slideId`), waits: true };
  },
} satisfies AgentMethod;

export const SAMPLE_SLIDE = {
  kind: 'presentation',
  title: 'Read animated values',
  description:
    'Gives the value of everything that can be animated on a slide at a moment, under the names of curves and in the form in which files write it.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
      moment: MOMENT_SCHEMA,
      objectIds: listSchema('Only these objects; all when left out.', { type: 'string' }),
    },
    ['slideId', 'moment'],
  ),
  resultSchema: resultSchema('The values at that moment.', {
    slideId: textSchema('The slide.'),
    moment: MOMENT_SCHEMA,
    values: { type: 'object', description: 'By the names of their curves, such as title.opacity.' },
  }),
  // Has a single form, so `assertKeys` can require both fields at once and no test of the form is
  // needed.
  check(params, { at }): SampleRequest {
    const request = readRecord(params, at, 'takes { slideId, moment, objectIds? }.');
    assertKeys(request, at, ['slideId', 'moment'], ['objectIds']);
    // The fields are read in the order written, so of several bad ones the slide's id is reported
    // first. `objectIds` is read item by item with `readId`; when it is left out, the whole slide
    // is meant.
    return {
      slideId: readId(request.slideId, `${at}.slideId`),
      moment: readAnimationMoment(request.moment, `${at}.moment`),
      ...optionalField(request, 'objectIds', at, (value, place) => readList(value, place, readId)),
    };
  },
} satisfies AgentMethod;
