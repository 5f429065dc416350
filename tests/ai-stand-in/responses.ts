/** Requests for responses, which OpenAI and LM Studio both answer. */
import { events, halves, type JsonRecord, recordsOf, unknownKey } from './maker.ts';

const FIELDS = [
  'include',
  'input',
  'instructions',
  'max_output_tokens',
  'metadata',
  'model',
  'parallel_tool_calls',
  'reasoning',
  'store',
  'stream',
  'temperature',
  'text',
  'tool_choice',
  'tools',
];

/** The members that each kind of item in the input may have. */
const ITEMS: Readonly<Record<string, readonly string[]>> = {
  message: ['type', 'id', 'role', 'content', 'status', 'phase'],
  reasoning: ['type', 'id', 'summary', 'content', 'encrypted_content', 'status'],
  function_call: ['type', 'id', 'call_id', 'name', 'arguments', 'status'],
  function_call_output: ['type', 'id', 'call_id', 'output', 'status'],
};

/** What is wrong with a request, or null. */
export function responsesProblem(body: JsonRecord): string | null {
  const unknown = unknownKey(body, FIELDS);
  if (unknown !== undefined) return `Unknown parameter: '${unknown}'.`;
  if (typeof body.model !== 'string') return "Missing required parameter: 'model'.";
  for (const { type, parameters } of recordsOf(body.tools)) {
    if (type !== 'function' || parameters === undefined) return "Invalid value: 'tools[0]'.";
  }
  const open = new Set<unknown>();
  for (const [index, item] of recordsOf(body.input).entries()) {
    const { type = 'message', role, content, call_id: call } = item;
    const other = unknownKey(item, ITEMS[String(type)] ?? []);
    if (other !== undefined) return `Unknown parameter: 'input[${index}].${other}'.`;
    const allowed = role === 'assistant' ? ['output_text', 'refusal'] : ['input_text', 'input_image', 'input_file'];
    const wrong = type === 'message' && recordsOf(content).find((part) => !allowed.includes(String(part.type)));
    if (wrong) return `Invalid value: '${String(wrong.type)}'. Supported values are: ${allowed.join(', ')}.`;
    if (type === 'function_call') open.add(call);
    if (type === 'function_call_output' && !open.delete(call)) return `No tool call found for call_id ${String(call)}.`;
  }
  return open.size === 0 ? null : `No tool output found for function call ${String([...open][0])}.`;
}

export const says = (text: string): JsonRecord => ({
  type: 'message',
  role: 'assistant',
  content: [{ type: 'output_text', text, annotations: [] }],
});

export const calls = (name: string, input: JsonRecord): JsonRecord => ({
  type: 'function_call',
  call_id: `call-${name}`,
  name,
  arguments: JSON.stringify(input),
});

export interface StreamedResponse {
  /** The items of the answer: reasoning, messages and calls. */
  readonly output: readonly JsonRecord[];
  readonly usage?: JsonRecord;
  /** What else the final response says, such as why it is incomplete. */
  readonly end?: JsonRecord;
}

export function streamedResponse({ output, usage, end = {} }: StreamedResponse): string {
  const response = { id: 'resp_1', object: 'response', status: 'completed', output, ...(usage && { usage }), ...end };
  return events([
    { type: 'response.created', response: { ...response, status: 'in_progress', output: [] } },
    ...output.flatMap((item, index) => [
      { type: 'response.output_item.added', output_index: index, item: { id: item.id, type: item.type } },
      ...recordsOf(item.content).flatMap(({ text }) =>
        typeof text === 'string'
          ? halves(text).map((delta) => ({ type: 'response.output_text.delta', output_index: index, delta }))
          : [],
      ),
      { type: 'response.output_item.done', output_index: index, item },
    ]),
    { type: `response.${String(response.status)}`, response },
  ]);
}
