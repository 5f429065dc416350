/** Tables that come to another layout: their columns were made for the room that the old one had. */
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { thousandths } from '../../base/numbers/rounding.ts';
import type { ObjectEntry, ObjectRecord } from '../../objects/records/object-record.ts';
import { resizedColumnWidths } from '../../objects/tables/resized-tracks.ts';
import { sumOfTracks } from '../../objects/tables/tracks.ts';
import type { LayoutRecord } from '../../themes/records.ts';

type Entries = Readonly<Record<string, ObjectEntry>>;

export interface TableMove {
  /** The slide's objects before; their places are those of the old layout. */
  readonly before: Entries;
  readonly from: LayoutRecord | undefined;
  readonly to: LayoutRecord | undefined;
  /** The placeholder that something came from, where that had another name. */
  readonly cameFrom?: ReadonlyMap<string, string>;
}

/** Each table takes as much of its new place as it took of the old one. */
export function withFittedTables(objects: Entries, { before, from, to, cameFrom = new Map() }: TableMove): Entries {
  const fitted = Object.entries(objects).map(([id, entry]): [string, ObjectEntry] => {
    const was = cameFrom.get(id) ?? id;
    const earlier = ownEntry(before, was);
    const widths = earlier?.type === 'override' ? earlier.properties['column-widths'] : undefined;
    const [old, now] = [placeWidth(from, was), placeWidth(to, id)];
    if (entry.type !== 'override' || !isWidths(widths) || !old || !now) return [id, entry];
    const columnWidths = resizedColumnWidths({ columnWidths: widths }, (sumOfTracks(widths) * now) / old) ?? widths;
    const properties = { ...entry.properties, 'column-widths': columnWidths.map(withoutNoise) };
    return [id, { ...entry, properties }];
  });
  return namedRecord(fitted);
}

/** Who goes back finds 100 again, and not 100.000001. */
function withoutNoise(width: number): number {
  const short = thousandths(width);
  return Math.abs(width - short) < 0.000003 ? short : width;
}

function isWidths(value: unknown): value is readonly number[] {
  return Array.isArray(value) && value.length > 0 && value.every((width) => typeof width === 'number');
}

function placeWidth(layout: LayoutRecord | undefined, id: string): number | undefined {
  const entry = ownEntry(layout?.scene.objects ?? {}, id);
  return entry?.type === 'own' && entry.placeholder === true ? widthOf(entry.object) : undefined;
}

function widthOf(object: ObjectRecord): number | undefined {
  if (object.type === 'table' && object.columnWidths) return sumOfTracks(object.columnWidths);
  return 'frame' in object ? object.frame?.width : undefined;
}
