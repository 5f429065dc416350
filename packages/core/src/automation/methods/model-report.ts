/** What is told of a 3D model, as schemas. Lengths are in the model's own units. */
import type { JsonSchema } from '../../values/json-schema.ts';
import { definedSchema, listSchema, numberSchema, requestSchema, textSchema } from '../schemas.ts';

/**
 * Serves for the properties of one record and for the table of named definitions below, as both
 * map a name to a schema.
 */
type Properties = Readonly<Record<string, JsonSchema>>;

/**
 * Hands on the names of all its properties as the required ones, so a property added to a record
 * below is required at once. A value that can be missing therefore stays in its record as null,
 * through orNull, instead of being left out.
 */
const closed = (description: string, properties: Properties): JsonSchema => ({
  description,
  ...requestSchema(properties, Object.keys(properties)),
});
/**
 * Takes what the schema takes, or null. The bounds of GlbReport can be null, for example, while
 * their key must still be there.
 */
const orNull = (schema: JsonSchema): JsonSchema => ({ anyOf: [schema, { type: 'null' }] });

/**
 * Shared by inPlace and turn, the two strides that also list feet.
 */
const CERTAIN: JsonSchema = { type: 'boolean', description: 'Whether the feet leave no doubt.' };
/**
 * Spread into a foot and into the entries of both node lists, so that a node is named alike in all
 * three. Names needn't be unique in glTF, and nodeIndex tells such nodes apart.
 */
const NAMED_NODE = { name: textSchema('The node’s name.'), nodeIndex: { type: 'integer' } };

/**
 * Points to the GlbReport entry by name, so a schema that uses it has to carry
 * MODEL_REPORT_DEFINITIONS along.
 */
export const MODEL_REPORT: JsonSchema = definedSchema('GlbReport');

/**
 * Entries refer to one another by the strings given to definedSchema, which have to match the keys
 * here: whoever renames a key changes those strings too. In GlbStride the constant type picks the
 * branch. { type: 'rootMotion', distance: 2 } fits the third and { type: 'none' } the last, while
 * an inPlace without forward fits none of them. The stride of an Action may also be null, which is
 * something other than 'none'.
 */
export const MODEL_REPORT_DEFINITIONS: Properties = {
  GlbPoint: closed('A point, with y up.', { x: { type: 'number' }, y: { type: 'number' }, z: { type: 'number' } }),
  GlbBounds: closed('A box.', { min: definedSchema('GlbPoint'), max: definedSchema('GlbPoint') }),
  GlbFoot: closed('A foot.', {
    ...NAMED_NODE,
    contact: numberSchema('The part of the Action during which it stands.'),
    speed: numberSchema('How fast it slides then.'),
  }),
  GlbStride: {
    anyOf: [
      closed('Steps on the spot.', {
        type: { const: 'inPlace' },
        distance: numberSchema('How far the steps of one round would carry the model.'),
        speed: numberSchema('How fast it has to move for its feet to stand still.'),
        forward: definedSchema('GlbPoint'),
        certain: CERTAIN,
        feet: listSchema('Its feet.', definedSchema('GlbFoot')),
      }),
      closed('A turn on the spot.', {
        type: { const: 'turn' },
        degrees: numberSchema('How far the steps of one round would turn the model.'),
        speed: numberSchema('Degrees a second.'),
        certain: CERTAIN,
        feet: listSchema('Its feet.', definedSchema('GlbFoot')),
      }),
      closed('The Action itself moves the model.', {
        type: { const: 'rootMotion' },
        distance: numberSchema('How far.'),
      }),
      closed('No steps.', { type: { const: 'none' } }),
    ],
  },
  GlbActionReport: closed('What an Action does.', {
    name: textSchema('Its name.'),
    start: numberSchema('When its first key comes, in seconds.'),
    end: numberSchema('When its last key comes.'),
    loop: { enum: ['repeat', null], description: 'Whether it can play over and over.' },
    bounds: orNull(definedSchema('GlbBounds')),
    lowest: orNull(
      closed('The lowest point that it reaches.', { y: numberSchema('Its height.'), time: numberSchema('When.') }),
    ),
    seam: numberSchema('How far its end is from its start.'),
    weights: orNull(closed('Of its morph targets.', { min: { type: 'number' }, max: { type: 'number' } })),
    stride: orNull(definedSchema('GlbStride')),
    flights: orNull(
      listSchema(
        'When no foot is on the ground.',
        closed('A flight.', { start: numberSchema('From.'), end: numberSchema('To.') }),
      ),
    ),
    ground: closed('The ground under its feet.', { lowest: orNull(numberSchema('Its height.')) }),
  }),
  GlbReport: closed('The model, in its own units.', {
    bounds: orNull(definedSchema('GlbBounds')),
    height: numberSchema('How high it is.'),
    actions: listSchema('Its Actions.', definedSchema('GlbActionReport')),
    colorRoles: listSchema('The colors of a scheme that its materials take.', { type: 'string' }),
    nodeCount: { type: 'integer' },
    jointCount: { type: 'integer' },
    extensions: listSchema('The glTF extensions that it uses.', { type: 'string' }),
    hiddenAtRest: listSchema(
      'Nodes that are too small to be seen while no Action plays.',
      closed('A node.', { ...NAMED_NODE, globalScale: definedSchema('GlbPoint') }),
    ),
    castsNoShadows: listSchema('Nodes without a shadow.', closed('A node.', NAMED_NODE)),
  }),
};
