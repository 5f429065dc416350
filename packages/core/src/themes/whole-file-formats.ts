/**
 * What the files of a theme hold, down to the values of their objects: for schemas and the format reference. The readers
 * of a scene go object by object, and never load this.
 */
import { lazily } from '../base/caches/carried.ts';
import { STABLE_ID } from '../base/text/stable-ids.ts';
import { OBJECT_ID } from '../objects/catalogue/value-formats.ts';
import {
  LAYOUT_OBJECT_VALUE,
  LAYOUT_OVERRIDES_VALUE,
  MASTER_OBJECT_VALUE,
  MASTER_OVERRIDES_VALUE,
} from '../objects/records/slide-object-formats.ts';
import { formatRecord, type MapFormat, type RecordFormat } from '../values/formats.ts';
import { LAYOUT_FILE_VALUE, MASTER_FILE_VALUE } from './file-grammar.ts';

const TEXTS: MapFormat = { kind: 'map', key: STABLE_ID, describe: 'describe.object-id', value: { kind: 'text' } };

export const masterFileFormat = lazily((): RecordFormat =>
  formatRecord({
    ...MASTER_FILE_VALUE.fields,
    overrides: { value: MASTER_OVERRIDES_VALUE },
    objects: { value: { kind: 'list', item: MASTER_OBJECT_VALUE } },
    text: { value: TEXTS },
  }),
);

export const layoutFileFormat = lazily((): RecordFormat =>
  formatRecord({
    ...LAYOUT_FILE_VALUE.fields,
    overrides: { value: LAYOUT_OVERRIDES_VALUE },
    objects: { value: { kind: 'list', item: { kind: 'any-of', of: [OBJECT_ID, LAYOUT_OBJECT_VALUE] } } },
    text: { value: TEXTS },
  }),
);
