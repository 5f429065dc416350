/** What the application tells about itself. */
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, readRecord } from '../field-checks.ts';
import { requestSchema } from '../schemas.ts';

export const CAPABILITIES = {
  kind: 'application',
  title: 'Tell what VelMora serves',
  description:
    'Tells what the running VelMora serves: its version, its methods, the limits of one request, and the names of the ' +
    'interpolations that a keyframe may have.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema({}),
  check(params = {}, { at }): Readonly<Record<string, never>> {
    assertKeys(readRecord(params, at, 'takes nothing.'), at, []);
    return {};
  },
} satisfies AgentMethod;
