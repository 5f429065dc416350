/*
 * Feeds lines of JSON to `requestEnvelope` and `answeredId`, the two readers of an incoming line.
 * The first must refuse whatever isn't an exact envelope, while the second must still find an id
 * for the refusal.
 */
import { expect, test } from 'vitest';
import { answeredId, requestEnvelope } from './envelope.ts';

const isAbsolute = (path: string) => path.startsWith('/');
const read = (line: string) => requestEnvelope(JSON.parse(line), isAbsolute);

test('an envelope keeps what it was given, and nothing else', () => {
  expect(read('{"id":9007199254740991,"method":"capabilities"}')).toEqual({
    id: 9007199254740991,
    method: 'capabilities',
  });
  const whole = { id: '1', method: 'files.read', params: null, presentation: '/talk' };
  // Strict equality also tells a key holding undefined from an absent one. `params: null` has to
  // survive, because it was given.
  expect(read(JSON.stringify(whole))).toStrictEqual(whole);
});

test.each([
  ['[1,2]', 0, 'A request envelope must be a JSON object.'],
  ['{"id":7,"method":"capabilities","extra":1}', 7, '"extra" isn’t a key of a request envelope.'],
  ['{"id":1.5,"method":"x"}', 1.5, 'The envelope’s "id" must be a string that isn’t empty, or an integer.'],
  ['{"id":"","method":"x"}', '', 'The envelope’s "id" must be a string that isn’t empty, or an integer.'],
  ['{"id":9007199254740992,"method":"x"}', 2 ** 53, expect.stringContaining('"id"')],
  ['{"id":true,"method":"x"}', 0, expect.stringContaining('"id"')],
  ['{"id":1,"method":""}', 1, 'The envelope’s "method" must be a method’s name.'],
  ['{"id":1,"method":"x","presentation":null}', 1, 'The envelope’s "presentation" must be an absolute path.'],
  ['{"id":1,"method":"x","presentation":"a/b"}', 1, 'The envelope’s "presentation" must be an absolute path.'],
])('%s is refused, and answered by the id it gives', (line, id, message) => {
  expect(() => read(line)).toThrow(expect.objectContaining({ code: 'refused', message }));
  // `answeredId` is looser than the envelope's own rule: 1.5, "" and 2 ** 53 are refused as ids,
  // yet echoed. An array or `true` gives no string or number, so 0 stands in.
  expect(answeredId(JSON.parse(line))).toBe(id);
});
