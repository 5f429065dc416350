/** `velc format`: both files of a presentation in the form in which the application itself writes them. */
import { basename, resolve } from 'node:path';
import { namedRecord, sameData } from '@velmora/core/base/data/plain-data';
import { drained } from '@velmora/core/base/resumable';
import type { Issue } from '@velmora/core/issues/issue';
import { authorMessageOf, englishAuthorMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { presentationTextSchema, type ObjectType } from '@velmora/core/objects/object-types';
import { retainMarkdownSpelling } from '@velmora/core/presentation/file/keep-markdown-spelling';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { resolvedPair } from '@velmora/core/render/resolved-pair';
import type { SelectedTheme } from '@velmora/core/themes/discovered';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { velMoraSemanticTree, type TextSchema } from '@velmora/core/words/rich-text/semantic-tree';
import { canonicalizeVelMora } from '@velmora/core/words/rich-text/write-blocks';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { folderIdentityName } from '@velmora/storage/store/paths';
import { createPresentationStore } from '@velmora/storage/store/store';
import { PresentationFolderChangedError, type PairSnapshot } from '@velmora/storage/store/types';
import { discoverSelectedResolvedTheme } from '@velmora/storage/themes/select-master';
import type { CommandContext } from './context.ts';
import { readingRefusal } from './reading-refusals.ts';

/**
 * The folder operand may be relative to io.cwd; that it is there must have been checked by the
 * caller. A refusal ends through fail. Otherwise the status is 1 only when --check finds files
 * that would change, so that a script can test for it; a run that rewrites files ends with 0.
 */
export async function format({ operands, flags, io, fail, tell }: CommandContext): Promise<number> {
  const folder = resolve(io.cwd, operands[0]!);
  const { changed, refused } = await formatCommand(folder, {
    check: flags.check === true,
    stateDirectory: io.stateDirectory,
  });
  if (refused) {
    const details = refused.details.map(englishAuthorMessage);
    const message = englishAuthorMessage(refused.message);
    return fail({ code: 'refused', message, ...(details.length > 0 && { details }) });
  }
  const lines = changed.map((file) => (flags.check ? `${file} isn’t formatted.` : `Formatted ${file}.`));
  tell({ changed }, lines);
  return flags.check && changed.length > 0 ? 1 : 0;
}

/**
 * Either a refusal with an empty changed list, or a list without a refusal. An empty list alone
 * means that both files already had their form.
 */
export interface FormatOutcome {
  /** The names of the files that were, or would be, rewritten. */
  readonly changed: readonly string[];
  readonly refused?: { readonly message: AuthorMessage; readonly details: readonly AuthorMessage[] };
}

export interface FormatOptions {
  /** Only tells what would change, and recovers no interrupted save. */
  readonly check?: boolean;
  /**
   * Passed on to the store only when it is given.
   */
  readonly stateDirectory?: string | undefined;
}

/**
 * Reads the pair, resolves the kinds of its objects with the theme, rewrites the words in a copy
 * of the record and compares the two texts that come of it with those on the drive. Expected
 * failures come back as refused; an unexpected failure of the save is thrown.
 */
export async function formatCommand(
  folder: string,
  { check = false, stateDirectory }: FormatOptions = {},
): Promise<FormatOutcome> {
  const store = createPresentationStore(storeFileSystem, {
    ...(stateDirectory !== undefined && { stateDirectory }),
    ...(check && { mayRecover: () => false }),
  });
  let identity: string;
  let read: PairSnapshot;
  try {
    // The identity is taken from the real path, and both the read and the later save get it, so
    // that they speak of the same folder even if another one takes its path in between.
    identity = folderIdentityName(storeFileSystem.directoryIdentitySync(await storeFileSystem.realpath(folder)));
    read = await store.read(folder, { folder: identity });
  } catch (error) {
    return refusal(readingRefusal(basename(folder), error));
  }

  const [jsonText, markdownText] = [read.json.text, read.markdown.text];
  const { record, issues } = readCompositePresentation({ root: folder, jsonText, markdownText });
  // Errors end the run before anything is written, since a record that was only partly understood
  // can't be written back whole. Lesser issues don't stop it.
  if (!record || errorsIn(issues).length > 0) return refusal({ code: 'format-command.unreadable' }, errorsIn(issues));
  const laidOut = await typesOfObjects(folder, record);
  // Only success has types; anything else is already the refusal to return.
  if (!('types' in laidOut)) return laidOut;

  const canonical = canonicalRecord(record, laidOut.types);
  const planned = writePresentationPair(canonical);
  // Written from the record as it was read, so it differs from the plan only by the words that
  // canonicalRecord changed. Beside the author's text it is the measure by which spelling is
  // retained in the planned text.
  const saved = writePresentationPair(record).markdownText;
  const markdown = retainMarkdownSpelling(markdownText, saved).retain(planned.markdownText).text;
  // A key stands here only for a file whose text differs. If just the Markdown does, the save gets
  // markdownText alone, and changed holds one name.
  const changes = {
    ...(planned.jsonText !== jsonText && { jsonText: planned.jsonText }),
    ...(markdown !== markdownText && { markdownText: markdown }),
  };
  const changed = [
    ...(changes.jsonText === undefined ? [] : [basename(read.jsonPath)]),
    ...(changes.markdownText === undefined ? [] : [basename(read.markdownPath)]),
  ];
  // With check this is the end, before any write. Without a change the save is skipped too.
  if (check || changed.length === 0) return { changed };
  try {
    // The token comes from the read above and ties the save to the state that was formatted. A
    // status other than saved is told as a change in the meantime, just as the error below is.
    const { status } = await writingInto(folder, () => store.save(folder, changes, read.token, { folder: identity }));
    return status === 'saved' ? { changed } : refusal({ code: 'format-command.changed' });
  } catch (error) {
    if (error instanceof PresentationFolderChangedError) return refusal({ code: 'format-command.changed' });
    throw error;
  }
}

function refusal(message: AuthorMessage, details: readonly AuthorMessage[] = []): FormatOutcome {
  return { changed: [], refused: { message, details } };
}

/**
 * Keeps the messages of errors alone, so that a mere warning neither stops the formatting nor
 * shows up among the details of a refusal.
 */
function errorsIn(issues: readonly Issue[]): AuthorMessage[] {
  return issues.flatMap(({ severity, authorMessage }) =>
    severity === 'error' && authorMessage ? [authorMessage] : [],
  );
}

// ——— What the words belong to

type ObjectTypes = ReadonlyMap<string, ReadonlyMap<string, ObjectType>>;

/** The kinds of all objects, by slide and id. Most come from the theme's layouts, so only with it can words be read. */
async function typesOfObjects(
  folder: string,
  record: PresentationRecord,
): Promise<{ readonly types: ObjectTypes } | FormatOutcome> {
  let theme: SelectedTheme;
  try {
    theme = (await discoverSelectedResolvedTheme(folder, record.theme)).snapshot;
  } catch (error) {
    // The details stay empty when the error has no message for authors.
    const reason = authorMessageOf(error);
    return refusal({ code: 'themes.unreadable' }, reason ? [reason] : []);
  }
  // The list of issues starts empty because those of reading were judged before; what is found
  // here comes from resolving the record with its theme.
  const { presentation, issues } = drained(resolvedPair({ root: folder, record, issues: [] }, theme));
  const errors = errorsIn(issues);
  if (!presentation || errors.length > 0) return refusal({ code: 'format-command.layout-failed' }, errors);
  // Nested by slide, so that the same object id on two slides can stand for two kinds.
  return {
    types: new Map(
      presentation.slides.map(({ id, objects }) => [id, new Map(objects.map((each) => [each.id, each.type]))]),
    ),
  };
}

function canonicalRecord(record: PresentationRecord, types: ObjectTypes): PresentationRecord {
  return { ...record, slides: record.slides.map((slide) => canonicalSlide(slide, types.get(slide.id))) };
}

/**
 * Replaces the words by object id and leaves all other fields of the slide as they were. The notes
 * get a key only if the slide had one.
 */
function canonicalSlide(slide: SlideRecord, types: ReadonlyMap<string, ObjectType> | undefined): SlideRecord {
  const words = Object.entries(slide.text).map(([id, text]) => {
    const type = types?.get(id);
    // An id without a known type passes undefined, which makes settledWords fall back to
    // rich-text. The notes belong to no object and always take that default.
    return [id, settledWords(text, type && presentationTextSchema(type))] as const;
  });
  const { notes } = slide;
  return { ...slide, text: namedRecord(words), ...(notes !== undefined && { notes: settledWords(notes) }) };
}

/** The author's own spelling, unless it reads otherwise once it is written. */
function settledWords(text: string, schema: TextSchema = 'rich-text'): string {
  const canonical = canonicalizeVelMora(text, schema);
  const read = (words: string) => withoutSpelling(velMoraSemanticTree(words, schema));
  // Equal texts need no parsing. Otherwise both are parsed with the same schema, and the canonical
  // text wins only if the trees differ in more than raw.
  return canonical === text || sameData(read(text), read(canonical)) ? text : canonical;
}

/** Code, rules and line breaks keep how they were written. What isn't modelled consists of that. */
function withoutSpelling({ raw, ...node }: RichTextNode): RichTextNode {
  // Goes down the whole tree, since one raw left on an inner node would make two equal readings
  // look different.
  const content = node.content?.map(withoutSpelling);
  const isOpaque = node.type.startsWith('opaque');
  return { ...node, ...(content && { content }), ...(isOpaque && raw !== undefined && { raw }) };
}
