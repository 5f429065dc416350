/**
 * Mends what a service made before a presentation keeps it. Each file is imported first: parts of two files are the same
 * when they have the same name, and importing names them.
 */
import type { CleanUpRequest } from '../clean-up-request.ts';
import { importModel } from '../import/import-model.ts';
import type { ImportedModel } from '../import/import-requests.ts';
import { groundModel } from './ground-model.ts';
import { mergeAnimations, namedAction } from './merge-animations.ts';
import { settleActions } from './settle-actions.ts';

export async function cleanUpModel(request: CleanUpRequest): Promise<ImportedModel> {
  const { name, source } = request;
  const made = await importModel({ source, name });
  if (request.kind === 'built') return after(made, await groundModel(made.glb));
  if (request.kind === 'animated') {
    const settled = after(made, await settleActions(made.glb, request.loop));
    const { glb: model } = await importModel({ source: request.model, name });
    return { glb: await mergeAnimations(model, [settled.glb]), changes: settled.changes };
  }
  const rigged = after(made, await settleActions(made.glb));
  const actions = await Promise.all(request.actions.map(preparedAction));
  return {
    glb: await mergeAnimations(
      rigged.glb,
      actions.map(({ glb }) => glb),
    ),
    changes: [...rigged.changes, ...actions.flatMap(({ changes }) => changes)],
  };
}

/** Walking and running go on for as long as a slide wants. */
async function preparedAction({ name, source }: SentAction): Promise<ImportedModel> {
  const made = await importModel({ source, name });
  const named = await namedAction(made.glb, name);
  if (!named) return { glb: made.glb, changes: [`${name}: the file that came for it has no Action`] };
  return after(made, await settleActions(named, [name]));
}

type SentAction = Extract<CleanUpRequest, { kind: 'rigged' }>['actions'][number];

const after = ({ changes }: ImportedModel, next: ImportedModel): ImportedModel => ({
  glb: next.glb,
  changes: [...changes, ...next.changes],
});
