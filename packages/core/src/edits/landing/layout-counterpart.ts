/**
 * Which layout of another theme a slide goes on with. Layouts of two themes have the same key where they are meant for
 * the same slides. New ones get the first free key, though, so what two authors made themselves often shares one, too,
 * and so do a layout that was deleted and the next one.
 */
import { humanizeThemeKey } from '../../themes/names.ts';
import type { LayoutRecord } from '../../themes/records.ts';
import { placeholdersOf } from './fills.ts';

/** Nothing when the other theme has no such layout: the slide's own one has to come along. */
export function layoutCounterpart(
  layout: LayoutRecord,
  others: ReadonlyMap<string, LayoutRecord | undefined>,
): LayoutRecord | undefined {
  const namesake = others.get(layout.key);
  if (namesake && isMeantAlike(layout, namesake)) return namesake;
  // It may have come along before, under another key.
  const marks = marksOf(layout);
  return [...others.values()].find((other) => other && nameOf(other) === nameOf(layout) && marksOf(other) === marks);
}

function isMeantAlike(one: LayoutRecord, other: LayoutRecord): boolean {
  const [places, others] = [idsOf(one), idsOf(other)];
  return (
    nameOf(one) === nameOf(other) ||
    (places.length === 0 && others.length === 0) ||
    places.some((id) => others.includes(id))
  );
}

const idsOf = (layout: LayoutRecord): readonly string[] => placeholdersOf(layout).map(({ id }) => id);

/** What tells a layout from others of its name: its placeholders, or else whatever it shows. */
function marksOf(layout: LayoutRecord): string {
  const places = idsOf(layout);
  const shown = Object.entries(layout.scene.objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : []));
  return (places.length > 0 ? places : shown).join();
}

const nameOf = ({ name, key }: LayoutRecord): string => name ?? humanizeThemeKey(key);
