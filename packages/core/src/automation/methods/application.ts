/** What the application tells about itself. */
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, readRecord } from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';

/**
 * Shared by both lists of methods and by the interpolations, which spread it to add a description
 * of their own.
 */
const NAMES = { type: 'array', items: { type: 'string' } };

export const CAPABILITIES = {
  kind: 'application',
  title: 'Tell what VelMora serves',
  description:
    'Tells what the running VelMora serves: its version, its methods, the limits of one request, and the names of the ' +
    'interpolations that a keyframe may have.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema({}),
  resultSchema: resultSchema('What the running VelMora serves.', {
    contract: textSchema('Changes when programs have to change with it.'),
    app: requestSchema({ version: textSchema('The version of VelMora.') }, ['version']),
    methods: requestSchema({ app: NAMES, presentation: NAMES }, ['app', 'presentation']),
    limits: {
      type: 'object',
      additionalProperties: { type: 'number' },
      description: 'The most that one request may ask for.',
    },
    interpolations: { ...NAMES, description: 'How the values of keyframes may change.' },
  }),
  // A call without params counts as one with an empty record. The default stands in for undefined
  // alone, so null still goes to readRecord.
  check(params = {}, { at }): Readonly<Record<string, never>> {
    // The empty list names no key that may be given, which is how "takes nothing" is kept for a
    // record that has some.
    assertKeys(readRecord(params, at, 'takes nothing.'), at, []);
    return {};
  },
} satisfies AgentMethod;
