/** Measuring the 3D models of a slide while a step plays, or wherever a show waits. */
import type { JsonSchema } from '../../values/json-schema.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  quotedNames,
  readId,
  readNumber,
  readRecord,
  readSeconds,
} from '../field-checks.ts';
import { definedSchema, listSchema, numberSchema, requestSchema, textSchema, unionSchema } from '../schemas.ts';
import { COPIES, nullable, WAIT_PLACE, WAIT_PLACE_REQUIRED } from './measures.ts';

/**
 * Describes the call that measures the 3D models of a slide, in two forms: over a stretch of one
 * step, or at the waits of a show. The helpers and named definitions build a result schema for
 * both forms, and `check` decides which form a request has and returns one of the two request
 * types. The wait fields and the schema of the copies come from the other measuring methods, so a
 * change there changes the answers described here too. The constants are put together when the
 * module loads, so those used by value must stand above their use.
 */
export interface ModelRangeRequest {
  readonly slideId: string;
  readonly stepId: string;
  /** Seconds into the step. */
  readonly start?: number;
  readonly end?: number;
  /** Samples a second. */
  readonly sampleRate?: number;
}

/**
 * Takes over `slideId` and `sampleRate` alone. A step, a start and an end have no meaning here,
 * and `check` refuses them beside `waits`.
 */
export interface ModelWaitsRequest extends Pick<ModelRangeRequest, 'slideId' | 'sampleRate'> {
  readonly waits: true;
}

/**
 * Only the second form has a `waits` key, so its presence tells the two apart, as it does in
 * `check`.
 */
export type MeasureModelsRequest = ModelRangeRequest | ModelWaitsRequest;

/** A record that has all these fields. */
function fullRecord(properties: Readonly<Record<string, JsonSchema>>, description?: string): JsonSchema {
  // The required list comes from the keys themselves, so a property added to such a record becomes
  // required without a second edit. A field that may be absent needs `requestSchema` with its own
  // list instead. Without a description, `false` is spread and no empty `description` key appears.
  return { ...requestSchema(properties, Object.keys(properties)), ...(description !== undefined && { description }) };
}

const nullableNumber = (description: string): JsonSchema => ({ type: ['number', 'null'], description });
/**
 * For parts of a whole: 0 is nothing and 1 is all of it, so 0.25 means a quarter and not a quarter
 * of a percent.
 */
const share = (description: string): JsonSchema => ({ type: 'number', minimum: 0, maximum: 1, description });
/**
 * Null stands beside the schema as a second choice, since a definition that is referred to by name
 * has no `type` list that null could join. The description sits outside the choice and so also
 * says what null means.
 */
const orNull = (description: string, schema: JsonSchema): JsonSchema => {
  return { description, anyOf: [schema, { type: 'null' }] };
};

const TIME = numberSchema('In seconds.');
const MODEL = nullable('The model that covers it then. Null when nothing ever does.');
/**
 * Refers to `TimeSpan` by name, which is why it can stand above the definitions. The name must
 * match a key of `DEFINITIONS`.
 */
const SPANS = listSchema('From the first to the last sample of each stretch.', definedSchema('TimeSpan'));
const MODELS = listSchema('The models and 3D texts of the slide.', definedSchema('AgentModelMeasure'));

/**
 * Handed to the result schema below, where both forms of the answer refer to these records by
 * name. Renaming a key means changing the `definedSchema` calls that use it, within this table as
 * well as above it. `TIME` is used by value and so has to be set before.
 */
const DEFINITIONS: Readonly<Record<string, JsonSchema>> = {
  PresentationFrame: fullRecord(
    { x: { type: 'number' }, y: { type: 'number' }, width: { type: 'number' }, height: { type: 'number' } },
    'On the slide, in its units. y runs down.',
  ),
  TimeSpan: fullRecord({ start: TIME, end: TIME }),
  AgentModelMeasure: fullRecord({
    modelId: textSchema('A model, or a text whose letters are 3D.'),
    bounds: orNull('Around all that it draws. Null behind the camera.', definedSchema('PresentationFrame')),
    shadowBounds: orNull('Around its shadows on floors and shadow catchers.', definedSchema('PresentationFrame')),
    surface: orNull(
      'The floor or level shadow catcher that it stands over.',
      fullRecord({
        objectId: textSchema('The surface.'),
        gap: numberSchema('How far above it. Below 0 it reaches through.'),
      }),
    ),
    texts: listSchema(
      'Every text that shows.',
      fullRecord({
        textId: textSchema('The text.'),
        boundsOverlap: share('The part of the text’s box that lies in the model’s.'),
        covered: share('The part of its lines that the model hides.'),
        shadowed: share('The part of its lines on which the model’s shadow lies.'),
      }),
    ),
  }),
};

/**
 * The input schema requires `slideId` alone, because the two forms share nothing else that is
 * required. That `stepId` or `waits` must be there, and that they exclude each other, is enforced
 * in `check`. In the answer for waits, a wait is built with `requestSchema` and an explicit list,
 * since `period` and `hold` may be absent, while its samples are full records.
 */
export const MEASURE_MODELS = {
  kind: 'presentation',
  title: 'Measure 3D models',
  description:
    'Measures where the 3D models of a slide are, what they stand over, how much of each text they and their shadows cover, ' +
    'and how the feet of walking models slide. Give a step, and a part of it if you like, or "waits": true for every point ' +
    'where a show holds the slide.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
      stepId: textSchema('The step to look at. Needed without "waits".'),
      start: { type: 'number', minimum: 0, description: 'Seconds into the step; 0 when left out.' },
      end: { type: 'number', minimum: 0, description: 'Seconds into the step; its end when left out.' },
      sampleRate: { type: 'number', exclusiveMinimum: 0, description: 'Samples a second.' },
      waits: { const: true, description: 'Measure at every wait. Goes without a step, a start and an end.' },
    },
    ['slideId'],
  ),
  resultSchema: unionSchema(
    'Where the models are and what they cover.',
    [
      {
        description: 'While a step plays.',
        properties: {
          slideId: textSchema('The slide.'),
          stepId: textSchema('The step.'),
          samples: listSchema(
            'In the order of time.',
            fullRecord({ time: numberSchema('Seconds into the step.'), models: MODELS }),
          ),
          slips: listSchema(
            'The feet of models that walk or turn on the spot.',
            fullRecord({
              modelId: textSchema('The model.'),
              foot: fullRecord({ name: textSchema('Of its node.'), nodeIndex: { type: 'integer' } }),
              modelHeight: numberSchema('On the slide.'),
              bodySpeed: numberSchema('How fast the model travels.'),
              plantedSpeed: nullableNumber('How fast the foot slides while it stands. Null when it never does.'),
              plantedSamples: { type: 'integer', description: 'How often it was seen standing.' },
              contacts: listSchema(
                'Each time it stands, with the way it slides.',
                fullRecord({ start: TIME, end: TIME, distance: { type: 'number' } }),
              ),
            }),
          ),
          summaries: listSchema(
            'For each text, when most of it is covered.',
            fullRecord({
              textId: textSchema('The text.'),
              covered: share('At most.'),
              modelId: MODEL,
              time: nullableNumber('When.'),
              spans: SPANS,
              shadow: fullRecord({
                shadowed: share('At most.'),
                modelId: MODEL,
                time: nullableNumber('When.'),
                spans: SPANS,
              }),
            }),
          ),
          walks: listSchema(
            'How fast models would have to travel for their feet to stand still.',
            fullRecord({
              modelId: textSchema('The model.'),
              action: textSchema('The Action that walks on the spot.'),
              speed: numberSchema('Slide units a second.'),
              certain: { type: 'boolean', description: 'The feet agree.' },
            }),
          ),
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
                samples: listSchema(
                  'One period of a loop, or one look at what stands still.',
                  fullRecord({
                    time: numberSchema('Seconds into the wait.'),
                    models: MODELS,
                    drawnOpacity: {
                      type: 'object',
                      description: 'By the ids of the objects, from 0 to 1.',
                      additionalProperties: { type: 'number' },
                    },
                  }),
                ),
              },
              [...WAIT_PLACE_REQUIRED, 'samples'],
            ),
          ),
          summaries: listSchema(
            'For each text, where most of it is covered.',
            fullRecord({
              textId: textSchema('The text.'),
              covered: share('At most.'),
              modelId: MODEL,
              time: nullableNumber('Seconds into the wait.'),
              waitIndex: nullableNumber('The wait, counted from 0.'),
              shadow: fullRecord({
                shadowed: share('At most.'),
                modelId: MODEL,
                time: nullableNumber('Seconds into the wait.'),
                waitIndex: nullableNumber('The wait, counted from 0.'),
              }),
            }),
          ),
          copies: COPIES,
        },
        optional: ['copies'],
      },
    ],
    DEFINITIONS,
  ),
  // Settles the form first and then reads the fields that belong to it. Refusals about the form
  // repeat both shapes in `words`, so that a program sees what it could have sent.
  check(params, { at }): MeasureModelsRequest {
    const words = 'takes { slideId, stepId, start?, end?, sampleRate? }, or { slideId, waits: true, sampleRate? }.';
    const request = readRecord(params, at, words);
    // Read before the forms part, because both take it. A bad rate is therefore refused before an
    // unknown key or a missing step is noticed.
    const rate = optionalField(request, 'sampleRate', at, readRate);
    // The fields that belong to a step. One branch allows them and the other names them in its
    // refusal, so a new field of that sort belongs in this list.
    const range = ['stepId', 'start', 'end'];
    // Asks whether the key is there, not whether it is true. `waits: false` thus lands in this
    // branch and is refused, even beside a good `stepId`.
    if (Object.hasOwn(request, 'waits')) {
      // The step fields are let through here on purpose: the test below refuses them with a
      // message that explains the conflict.
      assertKeys(request, at, ['slideId', 'waits'], ['sampleRate', ...range]);
      if (request.waits !== true) throw fieldRefusal(at, `${words} "${at}.waits" must be true or left out.`);
      // Collects the step fields that came along, in the order of `range`. `{ slideId, waits:
      // true, end: 5, start: 2 }` gives `start` and `end`, and both are named in one refusal.
      const given = range.filter((key) => Object.hasOwn(request, key));
      if (given.length > 0) {
        throw fieldRefusal(at, `${words} With "waits", give no ${quotedNames(given, 'disjunction')}.`);
      }
      return { slideId: readId(request.slideId, `${at}.slideId`), waits: true, ...rate };
    }
    // `stepId` counts as optional in this call, so that its absence reaches the next test, whose
    // message also mentions `waits`.
    assertKeys(request, at, ['slideId'], [...range, 'sampleRate']);
    if (!Object.hasOwn(request, 'stepId')) {
      throw fieldRefusal(at, `${words} Give "stepId", or give "waits" with no "start" or "end".`);
    }
    const asked = {
      slideId: readId(request.slideId, `${at}.slideId`),
      stepId: readId(request.stepId, `${at}.stepId`),
      ...optionalField(request, 'start', at, readSeconds),
      ...optionalField(request, 'end', at, readSeconds),
    };
    // Compares the two only when both are given. Start 3 with end 2 is refused; start 2 with end 2
    // passes and asks for a single point in time. The step's length plays no part here.
    if (asked.end !== undefined && asked.start !== undefined && asked.end < asked.start) {
      throw fieldRefusal(`${at}.end`, `can’t come before "${at}.start".`);
    }
    return {
      ...asked,
      ...rate,
    };
  },
} satisfies AgentMethod;

function readRate(value: unknown, at: string): number {
  // `Number.MIN_VALUE` is the smallest number above 0, not the most negative one. As a minimum it
  // shuts out 0 and lets tiny rates through, which matches `exclusiveMinimum: 0` in the input
  // schema.
  return readNumber(value, at, { minimum: Number.MIN_VALUE, words: 'must be a number above 0.' });
}
