/**
 * Mends what a service made before a presentation keeps it. Each file is imported first: parts of two files are the same
 * when they have the same name, and importing names them.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { packed, unpacked } from '../../../../shared/model-pictures.ts';
import type { AskHost } from '../../answer-requests.ts';
import type { CleanUpRequest } from '../clean-up-request.ts';
import { importModel } from '../import/import-model.ts';
import type { ImportedModel } from '../import/import-requests.ts';
import { openDocument, writtenDocument } from './document-io.ts';
import { groundModel } from './ground-model.ts';
import { mergeAnimations, namedAction, wantedActions } from './merge-animations.ts';
import { settleActions } from './settle-actions.ts';
import { type CallPictures, repackTextureIslands, rewriteJpegMaps } from './texture-islands.ts';

export async function cleanUpModel(request: CleanUpRequest, askHost: AskHost): Promise<ImportedModel> {
  const { name, source } = request;
  const made = await importModel({ source, name });
  if (request.kind === 'built') return withMendedPictures(after(made, await groundModel(made.glb)), askHost);
  if (request.kind === 'animated') {
    const { glb, loop } = await wantedActions(made.glb, request.actions);
    const settled = after(made, await settleActions(glb, loop));
    const { glb: model } = await importModel({ source: request.model, name });
    return { glb: await mergeAnimations(model, [settled.glb]), changes: settled.changes };
  }
  const rigged = after(made, await settleActions(made.glb));
  const actions = await Promise.all(request.actions.map(preparedAction));
  const moving = {
    glb: await mergeAnimations(
      rigged.glb,
      actions.map(({ glb }) => glb),
    ),
    changes: [...rigged.changes, ...actions.flatMap(({ changes }) => changes)],
  };
  return withMendedPictures(moving, askHost);
}

/** Walking and running go on for as long as a slide wants. */
async function preparedAction({ name, source }: SentAction): Promise<ImportedModel> {
  const made = await importModel({ source, name });
  const named = await namedAction(made.glb, name);
  if (!named) return { glb: made.glb, changes: [`${name}: the file that came for it has no Action`] };
  return after(made, await settleActions(named, [name]));
}

type SentAction = Extract<CleanUpRequest, { kind: 'rigged' }>['actions'][number];

/** Pictures are the last thing, and the least: a page that fails at them leaves the model as it is. */
async function withMendedPictures(model: ImportedModel, askHost: AskHost): Promise<ImportedModel> {
  const call: CallPictures = async (name, request) => unpacked(await askHost(name, packed(request))) as never;
  try {
    const document = await openDocument(model.glb);
    const changes = await repackTextureIslands(call, document);
    if (!changes && !(await rewriteJpegMaps(call, document))) return model;
    return after(model, { glb: await writtenDocument(document), changes: changes ?? [] });
  } catch (error) {
    reportUnexpectedError(error);
    return model;
  }
}

const after = ({ changes }: ImportedModel, next: ImportedModel): ImportedModel => ({
  glb: next.glb,
  changes: [...changes, ...next.changes],
});
