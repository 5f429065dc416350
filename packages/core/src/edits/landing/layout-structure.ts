/** What a layout gives its slides, as far as they have to be told when it changes. */
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { ResolvedTheme, ThemeScene } from '../../themes/records.ts';

/** A text that changes when the structure does; nothing where there is no such layout. */
export function layoutStructureSignature({ master, layouts, refusal }: ResolvedTheme, key: string): string | undefined {
  const layout = layouts.get(key);
  if (refusal || !layout) return undefined;
  const schemes = ['light', 'dark', ...Object.keys(master.schemes ?? {})].sort();
  return JSON.stringify([sceneStructure(master.scene), sceneStructure(layout.scene), layout.scheme ?? null, schemes]);
}

function sceneStructure(scene: ThemeScene | undefined): unknown {
  return Object.entries(scene?.objects ?? {}).map(([id, entry]) => [id, ...entryStructure(entry)]);
}

function entryStructure(entry: ObjectEntry): readonly unknown[] {
  if (entry.type === 'removal') return ['removal'];
  if (entry.type === 'override') return ['override', Object.keys(entry.properties).sort()];
  const { object, placeholder } = entry;
  return [object.type, placeholder === true, 'parent' in object ? (object.parent ?? null) : null];
}
