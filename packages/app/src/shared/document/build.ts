/**
 * A shared document, filled from the files of its presentation.
 *
 * People who open the same files each build a document of their own and then edit together. That works because the same
 * files give the same items everywhere: one fixed writer, one order, and no id that is drawn.
 */
import { isRecord, namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { Resumable } from '@velmora/core/base/resumable';
import { kebabCaseKey, kebabCaseKeys } from '@velmora/core/base/text/keys';
import { commentSource } from '@velmora/core/presentation/file/comments';
import type { CommentRecord, PresentationRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { BUILD_WRITER, isUnwritten, SharedMap, transactAs } from './crdt.ts';
import { initSequenceValues } from './entity-values.ts';
import { type EntityMap, REPLIES, type SharedDocumentHandles } from './layout.ts';
import { initNavigation } from './navigation.ts';
import { ORIGINS } from './origins.ts';
import { UNREAD } from './read-presentation.ts';
import {
  newSlideMap,
  type PreparedSlide,
  prepareSlideValues,
  type SchemaOf,
  writeSlideElements,
} from './write-slide.ts';

/** The files from which a document is built, by their SHA-256 digests. */
export interface BuildBase {
  readonly json: string;
  readonly markdown: string;
}

export interface BuildOptions {
  readonly schemaOf?: SchemaOf;
  readonly origin?: unknown;
  readonly theme?: ResolvedTheme | undefined;
  readonly base?: BuildBase;
}

/** The digests of one save, and its place among the others. */
export interface SaveEntry extends BuildBase {
  readonly n: number;
}

/** @param reading what the files gave; without a presentation there is nothing to build */
export function* buildSharedDocument(
  handles: SharedDocumentHandles,
  reading: { readonly record?: PresentationRecord },
  { schemaOf = () => 'rich-text', origin = ORIGINS.build, theme, base }: BuildOptions = {},
): Resumable<void> {
  const { record } = reading;
  if (!isRecord(record) || !Array.isArray(record.slides)) throw new TypeError('Build requires a readable presentation');
  const { doc, meta, settings, slides, comments, saves } = handles;
  if (!isUnwritten(doc)) throw new Error('Build requires an empty document');

  const prepared: (readonly [id: string, slide: PreparedSlide])[] = [];
  for (const slide of record.slides) {
    prepared.push([slide.id, prepareSlideValues(slide, schemaOf, theme)]);
    yield;
  }
  const write = (work: () => void): void => transactAs(doc, BUILD_WRITER, origin, work);
  write(() => {
    for (const [key, value] of Object.entries(metaValues(record, theme))) meta.set(key, value);
    initSequenceValues(settings, settingsValues(record));
    if (base) saves.set(record.saveId ?? base.json, { n: 0, ...base } satisfies SaveEntry);
  });
  for (const [id, slide] of prepared) {
    write(() => {
      const map = newSlideMap(id, handles);
      slides.set(id, map);
      writeSlideElements(map, slide);
    });
    yield;
  }
  write(() => {
    initNavigation(handles, { sections: record.sections ?? [], slides: record.slides });
    for (const comment of record.comments ?? []) comments.set(comment.id, newCommentMap(comment));
  });
}

function metaValues(record: PresentationRecord, theme: ResolvedTheme | undefined): PlainRecord {
  const { id, saveId, mdSaveId } = record;
  return {
    id,
    type: theme?.themeDocument ?? record.type,
    ...(saveId !== undefined && { 'save-id': saveId }),
    ...(mdSaveId !== undefined && { 'md-save-id': mdSaveId }),
  };
}

/** What the record says for the whole presentation, as the document stores it. */
export function settingsValues(record: PresentationRecord): Record<string, unknown> {
  const { id: _id, type: _type, saveId: _saveId, mdSaveId: _mdSaveId, slides: _slides, ...rest } = record;
  const { sections: _sections, comments: _comments, unread, unreadable: _unreadable, ...settings } = rest;
  return namedRecord([
    ...Object.entries(settings).map(([name, value]) => [kebabCaseKey(name), kebabCaseKeys(value)] as const),
    ...(unread ? [[UNREAD, JSON.stringify(unread)] as const] : []),
  ]);
}

/** A comment and its replies are entities, so that people can answer and delete at the same time. */
export function newCommentMap(record: CommentRecord): EntityMap {
  const { replies = {}, ...values } = commentSource(record) as PlainRecord & { readonly replies?: PlainRecord };
  const comment: EntityMap = new SharedMap();
  initSequenceValues(comment, values);
  const held = new SharedMap<EntityMap>();
  for (const [id, reply] of Object.entries(replies)) {
    const map: EntityMap = new SharedMap();
    initSequenceValues(map, reply as PlainRecord);
    held.set(id, map);
  }
  comment.set(REPLIES, held);
  return comment;
}
