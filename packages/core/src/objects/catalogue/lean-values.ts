/**
 * Values as files write them: without the parts that go without saying.
 *
 * Reading fills in what a record leaves out. So a value that was read is taken back to what its author wrote, also
 * where it is one of several kinds of record, such as a gradient, or stands in a list.
 */
import { isRecord, ownEntry } from '../../base/data/plain-data.ts';
import { withoutDefaults, type ValueFormat } from '../../values/formats.ts';

export function leanValue(format: ValueFormat, value: unknown): unknown {
  switch (format.kind) {
    case 'list':
      return Array.isArray(value) ? value.map((item) => leanValue(format.item, item)) : value;
    case 'one-of': {
      const chosen = isRecord(value) ? ownEntry(format.records, String(value[format.key])) : undefined;
      return chosen ? leanValue(chosen, value) : value;
    }
    case 'any-of':
      return format.of
        .filter(({ kind }) => kind === 'one-of')
        .reduce((lean, alternative) => leanValue(alternative, lean), value);
    default:
      return withoutDefaults(format, value);
  }
}
