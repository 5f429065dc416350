/**
 * Makes of any glTF or GLB the one file that a presentation keeps: nothing lies beside it, nothing in it is compressed
 * in a way that slides can't draw, and each node has a name of its own. The author is told what that changed.
 *
 * Files come from anywhere. What a small one would blow up to is known from its JSON, so that is looked at first.
 */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { readCheckedGlb } from '@velmora/core/media/models/glb';
import { ModelLimitError, modelRefusal } from '@velmora/core/media/models/model-refusal';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import type { Document } from '@gltf-transform/core';
import { modelIo } from '../clean-up/document-io.ts';
import { mendAnimations } from './animations.ts';
import { removeCameras, removeLights } from './cameras-and-lights.ts';
import { checkSource } from './check-source.ts';
import { dropForeignExtensions, lostExtensions, unknownExtensions, withoutUnknownDemands } from './extensions.ts';
import { geometryDecoders } from './geometry-decoders.ts';
import type { ImportedModel, ImportRequest } from './import-requests.ts';
import { checkJoints } from './joints.ts';
import { nameNodes } from './node-names.ts';
import { type ModelSource, readSource } from './read-source.ts';
import { convertTextures } from './textures.ts';

export async function importModel({ source, name, resources = {}, record }: ImportRequest): Promise<ImportedModel> {
  try {
    const model = readSource(source, resources);
    checkSource(model.json);
    const document = await readDocument(model);
    const changes = [
      ...packedFiles(Object.keys(resources)),
      ...removeCameras(document),
      ...removeLights(document),
      ...(await convertTextures(document)),
      ...unknownExtensions(model.json),
      ...dropForeignExtensions(document),
      ...mendAnimations(document),
      ...nameNodes(document),
    ];
    checkJoints(document);
    if (changes.length === 0 && !record && (await isKeptAsItIs(source))) return { glb: source, changes };
    joinBuffers(document);
    keepAsset(document, model.json.asset, record);
    const glb = await modelIo().writeBinary(document);
    await readCheckedGlb(async (offset, length) => glb.subarray(offset, offset + length), glb.length);
    return { glb, changes: [...changes, ...lostExtensions(model.json)] };
  } catch (error) {
    throw refusal(error, name);
  }
}

async function readDocument({ json, resources }: ModelSource): Promise<Document> {
  const io = modelIo().registerDependencies(await geometryDecoders(json.extensionsUsed ?? []));
  return io.readJSON({ json: withoutUnknownDemands(json) as never, resources: resources as never });
}

function packedFiles(files: readonly string[]): string[] {
  if (files.length === 0) return [];
  return [`Packed ${files.length} file${files.length > 1 ? 's' : ''} from beside the glTF: ${files.join(', ')}`];
}

/** A file that needs no change stays the very same, so that presentations know it again. */
function isKeptAsItIs(source: Uint8Array): Promise<boolean> {
  return readCheckedGlb(async (offset, length) => source.subarray(offset, offset + length), source.length).then(
    () => true,
    () => false,
  );
}

function joinBuffers(document: Document): void {
  const root = document.getRoot();
  const [first = document.createBuffer(), ...others] = root.listBuffers();
  for (const accessor of root.listAccessors()) accessor.setBuffer(first);
  for (const buffer of others) buffer.dispose();
}

/** The file says itself who made it; what this application wants to remember joins that. */
function keepAsset(document: Document, asset: unknown, record: ImportRequest['record']): void {
  const given = isRecord(asset) ? asset : {};
  const kept = document.getRoot().getAsset() as unknown as Record<string, unknown>;
  if (typeof given.generator === 'string') kept.generator = given.generator;
  if (!record) return;
  const extras = isRecord(given.extras) ? given.extras : {};
  kept.extras = { ...extras, velmora: { ...(isRecord(extras.velmora) && extras.velmora), ...record } };
}

function refusal(error: unknown, name: string): unknown {
  if (isAuthorError(error)) return error;
  if (error instanceof ModelLimitError) {
    return error.reason.kind === 'too-large'
      ? new AuthorError(text.modelImport.tooLarge, { cause: error })
      : modelRefusal(error, name);
  }
  // Where no memory is left, an array can't be made.
  const isTooLarge = error instanceof RangeError && /allocation|array length/i.test(error.message);
  return new AuthorError(isTooLarge ? text.modelImport.tooLarge : text.modelImport.malformed, { cause: error });
}
