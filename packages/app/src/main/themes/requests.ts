/** Requests about themes, read into clean records. Each refusal names the request or the field. */
import { canonicalLocale } from '@velmora/core/base/locales/locale-tags';
import { asRecord } from '@velmora/core/base/data/plain-data';
import { isLayoutKey, isThemeKey } from '@velmora/core/base/names/member-paths';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { readSize } from '@velmora/core/edits/slide-size';
import type { SlideSize } from '@velmora/core/themes/records';
import type {
  PlaceholderLoss,
  RescalePolicy,
  ThemeChoice,
  ThemeOperationRequest,
  ThemeRescaleRequest,
} from '../../shared/contracts/themes.ts';
import {
  requestRecord,
  requireIdText,
  requireKeys,
  requireList,
  requireSlideObjectId,
  requireString,
  requireWord,
} from '../requests/argument-checkers.ts';
import { isCatalogKey } from './catalogue.ts';

const OPERATION = 'Theme operation request';

/**
 * Copies checked fields into a new record instead of passing the given one on. The session id is
 * read before the operation, so a request that is wrong in both is refused for its session.
 */
export function themeOperationRequest(value: unknown): ThemeOperationRequest {
  const record = asRecord(value, OPERATION);
  const sessionId = requireIdText(record.sessionId, 'Session id');
  const { operation } = record;
  // For operations whose fields are all required: the empty list says that none is optional. The
  // session id and the operation are added here, so that each case names just its own fields.
  const exactly = (...fields: readonly string[]) =>
    requireKeys(record, ['sessionId', 'operation', ...fields], [], OPERATION);
  switch (operation) {
    case 'create':
      exactly('name');
      return { sessionId, operation, name: themeName(record.name) };
    case 'rename':
      exactly('themeKey', 'name');
      return { sessionId, operation, themeKey: themeKey(record.themeKey), name: themeName(record.name) };
    case 'install':
      exactly();
      return { sessionId, operation };
    case 'delete':
    case 'export':
      exactly('themeKey');
      return { sessionId, operation, themeKey: themeKey(record.themeKey) };
    case 'move':
    case 'duplicate':
      exactly('layoutId', 'targetThemeKey');
      return {
        sessionId,
        operation,
        layoutId: layoutId(record.layoutId),
        targetThemeKey: themeKey(record.targetThemeKey),
      };
    case 'change': {
      // The only operation with an optional field, which is why it doesn't go through `exactly`.
      requireKeys(record, ['sessionId', 'operation', 'theme'], ['rescale'], OPERATION);
      const { rescale } = record;
      // Without a policy the key is left out altogether, rather than being there with the value
      // undefined.
      const policy = rescale === undefined ? {} : { rescale: rescalePolicy(rescale) };
      return { sessionId, operation, theme: themeChoice(record.theme), ...policy };
    }
    case 'slideSize': {
      exactly('themeKey', 'from', 'to', 'policy');
      const policy = rescalePolicy(record.policy);
      const [from, to] = [slideSize(record.from, 'Slide size from'), slideSize(record.to, 'Slide size to')];
      return { sessionId, operation, themeKey: themeKey(record.themeKey), from, to, policy };
    }
    case 'language': {
      exactly('locale');
      // A value that isn't text and a text that is no locale both end as null, and so in the same
      // refusal. What goes on is the canonical form, not the spelling that was sent.
      const locale = typeof record.locale === 'string' ? canonicalLocale(record.locale) : null;
      if (locale === null) throw new TypeError('Language is invalid');
      return { sessionId, operation, locale };
    }
    default:
      throw new TypeError('Unknown theme-switch operation');
  }
}

export function themeRescaleRequest(value: unknown): ThemeRescaleRequest {
  const { subject, from, to } = requestRecord(value, 'Theme rescale request', ['subject', 'from', 'to']);
  return {
    subject: rescaleSubject(subject),
    from: slideSize(from, 'Theme rescale from'),
    to: slideSize(to, 'Theme rescale to'),
  };
}

/**
 * Reads what `confirmThemeEdit` asks about. Names of placeholders are brought to one line but,
 * unlike theme names, may be empty afterwards.
 */
export function placeholderLoss(value: unknown): PlaceholderLoss {
  const label = 'Theme confirmation';
  const record = requestRecord(value, label, ['sessionId', 'layout', 'loss', 'placeholders']);
  if (!isLayoutKey(record.layout)) throw new TypeError('Layout is invalid');
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    layout: record.layout,
    loss: requireWord(record.loss, ['delete', 'stop'], label),
    placeholders: requireList(record.placeholders, label, (placeholder) => {
      const { id, name } = requestRecord(placeholder, 'Placeholder', ['id', 'name']);
      return {
        id: requireSlideObjectId(id, 'Placeholder id'),
        name: oneLineName(requireString(name, 'Placeholder name')),
      };
    }),
  };
}

/**
 * The kind has to be read first, because it decides which keys the record is then checked for.
 */
function rescaleSubject(value: unknown): ThemeRescaleRequest['subject'] {
  const label = 'Theme rescale subject';
  const { kind, themeName: name } = asRecord(value, label);
  if (kind === 'size') {
    requestRecord(value, label, ['kind']);
    return { kind };
  }
  if (kind !== 'theme') throw new TypeError('Theme rescale subject must be a theme or the slide size');
  requestRecord(value, label, ['kind', 'themeName']);
  // The name is passed on exactly as given, without being brought to one line. Only an empty one
  // is refused.
  if (typeof name !== 'string' || name === '') throw new TypeError('Theme rescale request needs a theme name');
  return { kind, themeName: name };
}

function themeChoice(value: unknown): ThemeChoice {
  const record = asRecord(value, 'Theme');
  // A catalog key decides the branch. If `themeKey` is there as well, the check of the keys
  // refuses the request instead of silently preferring one of them.
  if (record.catalogKey !== undefined) {
    requireKeys(record, ['catalogKey'], [], 'Theme');
    if (!isCatalogKey(record.catalogKey)) throw new TypeError('Changing to a catalog theme needs a catalog key');
    return { catalogKey: record.catalogKey };
  }
  requireKeys(record, ['themeKey'], [], 'Theme');
  return { themeKey: themeKey(record.themeKey) };
}

function themeName(value: unknown): string {
  const name = oneLineName(requireString(value, 'Theme name'));
  // Tested only after the name has become one line, since a name of nothing but spaces and line
  // breaks isn't empty before that.
  if (name === '') throw new TypeError('Theme name must not be empty');
  return name;
}

function themeKey(value: unknown): string {
  if (!isThemeKey(value)) throw new TypeError('Theme key is invalid');
  return value;
}

/**
 * A layout id is a theme key and a layout key with one slash between them. "basic/title" splits
 * into two parts, while "basic/../x" splits into three and is refused. Since both parts must also
 * be valid keys, an empty part can't slip through as a folder or file name.
 */
function layoutId(value: unknown): string {
  const keys = requireString(value, 'Layout id').split('/');
  if (keys.length !== 2 || !isThemeKey(keys[0]) || !isLayoutKey(keys[1])) throw new TypeError('Layout id is invalid');
  // `requireString` has thrown by now for anything but a string, though the compiler doesn't carry
  // that over to `value`.
  return value as string;
}

function rescalePolicy(value: unknown): RescalePolicy {
  if (value !== 'fit' && value !== 'fill') throw new TypeError('Slide size policy must be fit or fill');
  return value;
}

function slideSize(value: unknown, label: string): SlideSize {
  // The label makes a refusal say which of the two sizes was wrong.
  return readSize(value, [label]);
}
