/** The documents that explain presentations to agents: `velc reference` gives them, and so does the running application. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { REFERENCE_DOCS, type ReferenceRequest } from '@velmora/core/automation/methods/reference';
import { type ReferenceAnswer, referenceDocument } from '@velmora/core/format-reference/sections';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';

/** @param bundledRoot where the files lie that ship with the application */
export async function readReference(request: ReferenceRequest, bundledRoot: string): Promise<ReferenceAnswer> {
  const { doc = 'format' } = request;
  const guide = doc === 'format' ? undefined : await shippedGuide(doc, bundledRoot);
  const answer = referenceDocument(request, guide === undefined ? {} : { [doc]: guide });
  if (answer) return answer;
  throw new AgentError('unavailable', `This VelMora ships without the document "${doc}". "format" is always there.`);
}

async function shippedGuide(doc: (typeof REFERENCE_DOCS)[number], bundledRoot: string): Promise<string | undefined> {
  try {
    return await readFile(join(bundledRoot, 'guides', `${doc}.md`), 'utf8');
  } catch (error) {
    if (isMissingPath(error)) return undefined;
    throw error;
  }
}
