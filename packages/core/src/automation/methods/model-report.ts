/** What is told of a 3D model, as schemas. Lengths are in the model's own units. */
import type { JsonSchema } from '../../values/json-schema.ts';
import { listOf, number, oneOf, requestSchema, textSchema } from '../schemas.ts';

type Properties = Readonly<Record<string, JsonSchema>>;

const closed = (description: string, properties: Properties): JsonSchema => ({
  description,
  ...requestSchema(properties, Object.keys(properties)),
});
const orNull = (schema: JsonSchema): JsonSchema => ({ anyOf: [schema, { type: 'null' }] });

const CERTAIN: JsonSchema = { type: 'boolean', description: 'Whether the feet leave no doubt.' };
const NAMED_NODE = { name: textSchema('The node’s name.'), nodeIndex: { type: 'integer' } };

export const MODEL_REPORT: JsonSchema = oneOf('GlbReport');

export const MODEL_REPORT_DEFINITIONS: Properties = {
  GlbPoint: closed('A point, with y up.', { x: { type: 'number' }, y: { type: 'number' }, z: { type: 'number' } }),
  GlbBounds: closed('A box.', { min: oneOf('GlbPoint'), max: oneOf('GlbPoint') }),
  GlbFoot: closed('A foot.', {
    ...NAMED_NODE,
    contact: number('The part of the Action during which it stands.'),
    speed: number('How fast it slides then.'),
  }),
  GlbStride: {
    anyOf: [
      closed('Steps on the spot.', {
        type: { const: 'inPlace' },
        distance: number('How far the steps of one round would carry the model.'),
        speed: number('How fast it has to move for its feet to stand still.'),
        forward: oneOf('GlbPoint'),
        certain: CERTAIN,
        feet: listOf('Its feet.', oneOf('GlbFoot')),
      }),
      closed('A turn on the spot.', {
        type: { const: 'turn' },
        degrees: number('How far the steps of one round would turn the model.'),
        speed: number('Degrees a second.'),
        certain: CERTAIN,
        feet: listOf('Its feet.', oneOf('GlbFoot')),
      }),
      closed('The Action itself moves the model.', { type: { const: 'rootMotion' }, distance: number('How far.') }),
      closed('No steps.', { type: { const: 'none' } }),
    ],
  },
  GlbActionReport: closed('What an Action does.', {
    name: textSchema('Its name.'),
    start: number('When its first key comes, in seconds.'),
    end: number('When its last key comes.'),
    loop: { enum: ['repeat', null], description: 'Whether it can play over and over.' },
    bounds: orNull(oneOf('GlbBounds')),
    lowest: orNull(closed('The lowest point that it reaches.', { y: number('Its height.'), time: number('When.') })),
    seam: number('How far its end is from its start.'),
    weights: orNull(closed('Of its morph targets.', { min: { type: 'number' }, max: { type: 'number' } })),
    stride: orNull(oneOf('GlbStride')),
    flights: orNull(
      listOf('When no foot is on the ground.', closed('A flight.', { start: number('From.'), end: number('To.') })),
    ),
    ground: closed('The ground under its feet.', { lowest: orNull(number('Its height.')) }),
  }),
  GlbReport: closed('The model, in its own units.', {
    bounds: orNull(oneOf('GlbBounds')),
    height: number('How high it is.'),
    actions: listOf('Its Actions.', oneOf('GlbActionReport')),
    colorRoles: listOf('The colors of a scheme that its materials take.', { type: 'string' }),
    nodeCount: { type: 'integer' },
    jointCount: { type: 'integer' },
    extensions: listOf('The glTF extensions that it uses.', { type: 'string' }),
    hiddenAtRest: listOf(
      'Nodes that are too small to be seen while no Action plays.',
      closed('A node.', { ...NAMED_NODE, globalScale: oneOf('GlbPoint') }),
    ),
    castsNoShadows: listOf('Nodes without a shadow.', closed('A node.', NAMED_NODE)),
  }),
};
