/**
 * What the interface calls an object. Most have no name of their own, so the most telling words that they carry stand
 * in for one: what they say, show or were made from.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { withoutMark } from '../../base/names/file-names.ts';
import { oneLineName } from '../../base/text/one-line-names.ts';
import { idStem } from '../../base/text/stable-ids.ts';
import { placeholderName } from '../../markup/ghosts.ts';
import { capitalize } from '../../messages/english/words.ts';
import { readsPictureSource } from '../../objects/paint/picture-freshness.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { firstWordsOf } from '../../scene/words/plain-text.ts';
import { matchPresentationField } from '../../words/markdown/field-syntax.ts';
import type { FieldTexts } from '../../words/rich-text/text-blocks.ts';
import { text } from '../text/current-text.ts';

/** @param fields what the fields in the object's words say */
export function objectDisplayName(object: SlideObject, fields: FieldTexts = {}): string {
  const { kinds } = text.layers;
  const { type, name, file } = object;
  if (name) return name;
  switch (type) {
    case 'icon':
      return object.icon ? (ownEntry(text.iconLibrary.names, object.icon) ?? object.icon) : kinds.icon;
    case 'web-video':
      return object.alt?.trim() || kinds['web-video'];
    case 'text':
      return firstWordsOf(object.text ?? '', fields) || emptyName(object);
    case 'shape':
      return (
        firstWordsOf(object.text ?? '', fields) ||
        ownEntry<string>(text.shapeLibrary.shapes, object.shapeType) ||
        kinds.shape
      );
    case 'image':
      return (
        object.alt?.trim() ||
        (readsPictureSource(object.source) && firstCodeLine(object.source.code)) ||
        pictureName(fileStem(object.restyledFrom ?? file)) ||
        object.prompt?.trim() ||
        emptyName(object)
      );
    case 'video':
      return fileStem(file) || emptyName(object);
    case 'model':
      return readableStem(fileStem(file)) || kinds.model;
    case 'light': // The lights that come with a slide's first model are told apart.
      return ownEntry<string>(text.layers.stageLights, idStem(object.id)) ?? kinds.light;
    default:
      return kinds[type];
  }
}

/** What holds nothing yet is called by what goes in, as the slide says it, too. A footer that nobody wrote is one of them. */
function emptyName({ id, type, text: words = '' }: SlideObject): string {
  const field = matchPresentationField(words.trim())?.name ?? '';
  return (
    ownEntry<string>(text.fields.names, field) ?? placeholderName(id, text.placeholders) ?? text.layers.kinds[type]
  );
}

/** Without its ending; a name that only has a dot in front is kept whole. */
function fileStem(path = ''): string {
  const name = path.slice(path.lastIndexOf('/') + 1);
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(0, dot) : name;
}

/** Files that programs name after their content say nothing to anybody. */
const MADE_UP_NAME = /^[0-9a-f-]{16,}$/i;

function pictureName(stem: string): string {
  return MADE_UP_NAME.test(stem) ? '' : readableStem(stem);
}

/** `robot_arm-2` reads "Robot arm 2", and `robot_arm-3f2a` as it would without what a shared folder has added. */
function readableStem(stem: string): string {
  return capitalize(oneLineName(withoutMark(stem).replace(/[-_]+/g, ' ')));
}

function firstCodeLine(code: string): string {
  return oneLineName(code.split('\n').find((line) => line.trim() !== '') ?? '');
}
