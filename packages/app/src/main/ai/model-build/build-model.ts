/** A model that code has built, on its way into the presentation. */
import { text } from '@velmora/core/interface/text/current-text';
import type { GlbReport } from '@velmora/core/media/models/model-report';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import type { DocumentHost } from '../../documents/document-host.ts';
import { importModelBytes } from '../../media/imports.ts';
import { containedMediaFile } from '../../media/media-files.ts';
import type { ModelImports } from '../../media/model-imports.ts';
import type { BuildRun, ModelSandbox } from './sandbox.ts';

export interface ModelBuilding {
  readonly sandbox: Pick<ModelSandbox, 'run'>;
  readonly imports: Pick<ModelImports, 'importBytes' | 'report'>;
}

export interface ModelToBuild {
  readonly name: string;
  readonly module: string;
  readonly data?: unknown;
  /** Models of the presentation that the code may use. */
  readonly modelFiles?: readonly string[];
  /** Marks the model as that of a text, as it is now. */
  readonly builtFrom?: string;
}

export interface BuiltModel {
  readonly file: string;
  readonly changes: readonly string[];
  readonly report: GlbReport;
  readonly 'built-from'?: string;
  readonly violations?: readonly string[];
  readonly image?: { readonly mimeType: string; readonly data: string };
}

/**
 * 128 MiB, for each file by itself and not for all of them together.
 */
const MOST_MODEL_BYTES = 2 ** 27;

/**
 * The import into the presentation comes last, so code that throws, a result that is no model, or
 * a report that fails leaves no new file there.
 */
export async function buildModel(
  host: DocumentHost,
  { name, module, data = null, modelFiles = [], builtFrom }: ModelToBuild,
  { sandbox, imports }: ModelBuilding,
  signal?: AbortSignal,
): Promise<BuiltModel> {
  const { root } = host.folder;
  const models: Record<string, string> = {};
  // The files are read one after another. Each stays under the path by which it was asked for, and
  // base64 makes it a third longer: 128 MiB become about 171.
  for (const file of modelFiles) {
    const path = await containedMediaFile(root, file);
    const { bytes } = await readStableFileSnapshot(path, MOST_MODEL_BYTES, 'Model', { containmentRoot: root });
    models[file] = Buffer.from(bytes).toString('base64');
  }
  const run = await sandbox.run({ module, data, models }, { signal });
  const { glb: source, violations = [], picture } = run;
  // Only a missing model ends the build. Violations alone don't: they are handed back beside the
  // finished model.
  if (!source) throw new AuthorError(refusal(run, violations));
  const { glb, changes } = await imports.importBytes({ source, name, record: { hand: true } });
  // The report describes the bytes that are stored, after the changes of importBytes, and not what
  // the code returned.
  const report = await imports.report(glb);
  const { file } = await importModelBytes(host, name, glb, { directory: 'generated', reuse: 'never' });
  // What doesn't apply is left out altogether, so a reader can go by whether the key is there.
  return {
    file,
    changes,
    report,
    ...(builtFrom !== undefined && { 'built-from': builtFrom }),
    ...(violations.length > 0 && { violations }),
    ...(picture !== undefined && { image: { mimeType: 'image/png', data: picture } }),
  };
}

/**
 * The first reason that applies wins: what was thrown, then what couldn't be read, then the value
 * that came instead of a model. Comparing with undefined lets falsy things that were thrown count
 * as well.
 */
function refusal({ thrown, unread, value }: BuildRun, violations: readonly string[]): string {
  const words = text.agent.modelBuild;
  if (thrown !== undefined) return words.threw(thrown, violations);
  if (unread) return words.unread(unread, violations);
  return words.notModel(String(value), violations);
}
