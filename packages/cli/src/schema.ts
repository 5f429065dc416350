/** `velc schema`: the JSON Schema of a kind of file, by which editors and agents check one that they write. */
import { formatSchemaFiles } from '@velmora/core/format-reference/schema-files';
import type { CommandContext } from './context.ts';

const ENDING = '.schema.json';

export async function schema({ operands, io, fail }: CommandContext): Promise<number> {
  const [type] = operands;
  const files = formatSchemaFiles();
  const found = files.find(({ file }) => file === `${type}${ENDING}`);
  if (!found) {
    const types = files.map(({ file }) => file.slice(0, -ENDING.length)).join(', ');
    return fail({ code: 'usage', message: `There is no type “${type}”. The types are ${types}` });
  }
  io.out(JSON.stringify(found.schema));
  return 0;
}
