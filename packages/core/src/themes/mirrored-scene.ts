/**
 * A theme's slides for a language that is read from the right: what stood on the left stands on the right, and words begin
 * there. It knows what the themes of the application are made of; those of others are left as they are.
 */
import { hundredths } from '../base/numbers/rounding.ts';
import { parsePathData } from '../values/path-data.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import type { ObjectEntry, ObjectRecord } from '../objects/records/object-record.ts';
import type { Frame, LineEnd } from '../objects/records/property-values.ts';
import type { SlideSize, ThemeScene } from './records.ts';

export function mirroredScene(scene: ThemeScene, size: SlideSize): ThemeScene {
  const objects = Object.entries(scene.objects).map(([id, entry]) => [id, mirroredEntry(entry, size)]);
  return { ...scene, objects: Object.fromEntries(objects) };
}

function mirroredEntry(entry: ObjectEntry, size: SlideSize): ObjectEntry {
  if (entry.type === 'own') return { ...entry, object: mirroredObject(entry.object, size) };
  const frame = entry.type === 'override' && (entry.properties['frame'] as Frame | undefined);
  if (!frame) return entry;
  return { ...entry, properties: { ...entry.properties, frame: mirroredFrame(frame, frame.width, size) } };
}

export function mirroredObject(object: ObjectRecord, size: SlideSize): ObjectRecord {
  switch (object.type) {
    case 'line': {
      const mirrored = (end: LineEnd): LineEnd => ('x' in end ? { ...end, x: size.width - end.x } : end);
      return { ...object, start: mirrored(object.start), end: mirrored(object.end) };
    }
    case 'table': {
      const width = object.columnWidths?.reduce((sum, each) => sum + each, 0) ?? object.frame.width;
      return { ...object, frame: mirroredFrame(object.frame, width, size), textDirection: 'rtl' };
    }
    case 'text': {
      const { align } = object;
      const frame = mirroredFrame(object.frame, object.frame.width, size);
      const side = align === 'left' ? 'right' : align === 'right' ? 'left' : align;
      return { ...object, frame, textDirection: 'rtl', ...(side && { align: side }) };
    }
    case 'path': {
      const frame = mirroredFrame(object.frame, object.frame.width, size);
      return { ...object, frame, ...(!object.fill && { geometry: mirroredPath(object.geometry) }) };
    }
    case 'shape':
    case 'image':
    case 'chart':
      return { ...object, frame: mirroredFrame(object.frame, object.frame.width, size) };
    default:
      return object;
  }
}

const mirroredFrame = (frame: Frame, width: number, size: SlideSize): Frame => ({
  ...frame,
  x: hundredths(size.width - frame.x - width),
});

/** Only what is drawn with lines, such as the marks of a ruler: filled figures may be digits. */
function mirroredPath(geometry: string): string {
  const { contours } = parsePathData(geometry);
  return writePathData(contours, { transform: ({ x, y }) => ({ x: 1 - x, y }) });
}
