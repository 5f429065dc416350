/** What a new context of a slide leaves of the nodes that were built with the one before. */
import { ownEntry, sameData } from '../../base/data/plain-data.ts';
import type { SceneContext } from '../types.ts';

export interface ContextChange {
  /** Objects whose own nodes are out of date. */
  readonly stale: ReadonlySet<string>;
  /** Fields show something else. */
  readonly fields: boolean;
}

/** Whatever all nodes read. */
const SHARED = [
  'slideId',
  'locale',
  'colorRoles',
  'textStyles',
  'size',
  'defaultScale',
  'unitScale',
  'rigs',
] as const satisfies readonly (keyof SceneContext)[];

const RECORDS = ['textNeeds', 'letterModels'] as const satisfies readonly (keyof SceneContext)[];

const LISTS = ['motionParagraphs', 'textModels', 'lettersApart'] as const satisfies readonly (keyof SceneContext)[];

/** Nothing when the change reaches all nodes. */
export function contextChange(before: SceneContext, after: SceneContext): ContextChange | undefined {
  if (SHARED.some((name) => !sameData(before[name], after[name]))) return undefined;
  const stale = new Set<string>();
  for (const name of RECORDS) {
    const [was, is]: (Readonly<Record<string, unknown>> | undefined)[] = [before[name], after[name]];
    if (was === is) continue;
    for (const id of Object.keys({ ...was, ...is })) {
      if (!sameData(ownEntry(was, id), ownEntry(is, id))) stale.add(id);
    }
  }
  for (const name of LISTS) {
    const [was, is] = [new Set(before[name]), new Set(after[name])];
    for (const id of [...was, ...is]) if (was.has(id) !== is.has(id)) stale.add(id);
  }
  return { stale, fields: !sameData(before.fields, after.fields) };
}
