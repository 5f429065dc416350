/**
 * The author's styles for pictures. Each has a file of its own, in the form in which authors share them; its sample
 * pictures lie beside it.
 */
import { randomUUID } from 'node:crypto';
import { mkdtemp, readdir, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { sha256HexOfText } from '@velmora/core/base/digests';
import { canonicalJson } from '@velmora/core/base/json/write-json';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authorMessageOf } from '@velmora/core/messages/author-message';
import { isMissingPath, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { readImageStylesFile, writeImageStylesFile } from '@velmora/core/presentation/file/image-styles';
import { removeQuietly, writeFileDurably, writeJsonDurably } from '@velmora/storage/files/durable-writes';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import type { StyleDefinition, StyleEntry } from '../../../shared/contracts/image-generation.ts';
import { SAMPLE_SUBJECT, SHIPPED_STYLES } from './shipped-styles.ts';

/** Two pictures of one sample: as a model drew it, and drawn anew in the style. */
export interface StyleSample {
  readonly source: Uint8Array;
  readonly restyled: Uint8Array;
}

/**
 * Matches the file of a style and captures its id. The record of a sample also ends in .json, but
 * has a dash and a time after the id, which makes it too long for the 36 characters.
 */
const STYLE_FILE = /^([0-9a-f-]{36})\.json$/;

/**
 * The folder is the only store: each call reads it anew, and no definitions are held in memory.
 * Public methods wait for the folder to be begun, directly or through another method, except
 * storePreview, which needs it to exist already.
 */
export class StyleLibrary {
  readonly folder: string;
  readonly #addressOf: (file: string) => string;
  /**
   * Shared by all calls of this instance, so that simultaneous first calls don't each make a
   * folder.
   */
  #begun: Promise<void> | undefined;

  /** @param addressOf how pages read a file of the folder */
  constructor(folder: string, addressOf: (file: string) => string) {
    this.folder = folder;
    this.#addressOf = addressOf;
  }

  /** By their names. */
  async list({ previews }: { readonly previews: boolean }): Promise<readonly StyleEntry[]> {
    await this.#begin();
    const files = await readdir(this.folder);
    // #entry gives an empty list for files that aren't styles, and flatMap drops those. The rest
    // are read side by side.
    const entries = await Promise.all(files.flatMap((file) => this.#entry(file, files, previews)));
    // Numeric order puts "Ink 2" before "Ink 10". Styles with the same name are ordered by id, so
    // that their order doesn't change between listings.
    const { compare } = new Intl.Collator(undefined, { numeric: true });
    return entries
      .flatMap((entry) => entry ?? [])
      .toSorted((a, b) => compare(a.definition.name, b.definition.name) || compare(a.id, b.id));
  }

  async definition(id: string): Promise<StyleDefinition> {
    await this.#begin();
    const definition = await this.#read(`${id}.json`);
    if (!definition) throw new AuthorError(text.images.styles.gone);
    return definition;
  }

  /** @returns its id */
  async save(definition: StyleDefinition, id: string = randomUUID()): Promise<string> {
    await this.#begin();
    // " Ink\n" becomes "Ink", and a name of nothing but spaces becomes the untitled one.
    const name = definition.name.replaceAll(/\s+/g, ' ').trim() || text.imageStyle.untitled;
    readImageStylesFile(writeImageStylesFile([{ ...definition, name }])); // refuses what couldn't be read again
    // With the id of an existing style this replaces its definition. Its sample stays, and is
    // listed as outdated if more than the name has changed.
    await writeStyle(this.folder, { ...definition, name }, id);
    return id;
  }

  async delete(id: string): Promise<void> {
    // Throws when there is no readable style with this id, before any file is removed.
    await this.definition(id);
    const files = await readdir(this.folder);
    // The names of the sample's files begin with the id too, so they go along with the style.
    await Promise.all(
      files.filter((file) => file.startsWith(id)).map((file) => removeQuietly(join(this.folder, file))),
    );
  }

  async duplicate(id: string): Promise<string> {
    const definition = await this.definition(id);
    const names = new Set((await this.list({ previews: false })).map((each) => each.definition.name));
    // A copy of "Ink 2" is numbered from "Ink" and doesn't become "Ink 2 2". With "Ink" and "Ink
    // 2" in the library, copying either one gives "Ink 3".
    const stem = definition.name.replace(/ \d+$/, '');
    let number = 2;
    while (names.has(`${stem} ${number}`)) number++;
    return this.save({ ...definition, name: `${stem} ${number}` });
  }

  /** @param file the text of a file of styles */
  async import(file: string): Promise<readonly string[]> {
    const ids: string[] = [];
    for (const { definition } of readImageStylesFile(file)) {
      // Each style gets a new id, so an import can't overwrite a style that is there. They are
      // saved one after another: if one is refused, those before it stay in the library.
      ids.push(await this.save({ ...definition, previewPrompt: definition.previewPrompt ?? SAMPLE_SUBJECT }));
    }
    return ids;
  }

  /** The text of a file with the style, or with all of them. */
  async export(id?: string): Promise<string> {
    if (id !== undefined) return writeImageStylesFile([await this.definition(id)]);
    return writeImageStylesFile((await this.list({ previews: false })).map(({ definition }) => definition));
  }

  /**
   * Takes the definition that the sample was drawn from, not the stored one. If the author changes
   * the style while the model draws, the two differ and the sample is listed as outdated.
   */
  async storePreview(id: string, definition: StyleDefinition, { source, restyled }: StyleSample, model: string) {
    // Collected before anything is written, so that the removal at the end applies to the earlier
    // sample.
    const before = (await readdir(this.folder)).filter((file) => file.startsWith(`${id}-`));
    const stamp = Date.now(); // pages keep pictures by their addresses
    await writeFileDurably(join(this.folder, `${id}-${stamp}-source.webp`), source);
    await writeFileDurably(join(this.folder, `${id}-${stamp}-restyled.webp`), restyled);
    // Written after both pictures, because #preview looks for this record first: a sample whose
    // pictures failed to be written isn't found. The old files go last, so a failure up to here
    // leaves the earlier sample in place.
    await writeJsonDurably(join(this.folder, `${id}-${stamp}.json`), { of: lookOf(definition), model });
    await Promise.all(before.map((file) => removeQuietly(join(this.folder, file))));
  }

  /**
   * Gives a list of one promise for a style's file and an empty list for other files, as flatMap
   * in the listing expects.
   */
  #entry(file: string, files: readonly string[], previews: boolean): Promise<StyleEntry | undefined>[] {
    const [, id] = STYLE_FILE.exec(file) ?? [];
    if (id === undefined) return [];
    const read = async () => {
      const definition = await this.#read(file);
      const preview = definition && previews ? await this.#preview(id, files, definition) : undefined;
      return definition && { id, definition, ...(preview && { preview }) };
    };
    return [read()];
  }

  async #preview(id: string, files: readonly string[], definition: StyleDefinition): Promise<StyleEntry['preview']> {
    // A sample is found by its record. The names of the pictures follow from it: "<id>-5.json"
    // leads to "<id>-5-source.webp" and "<id>-5-restyled.webp".
    const facts = files.findLast((file) => file.startsWith(`${id}-`) && file.endsWith('.json'));
    if (facts === undefined) return undefined;
    const stem = facts.replace('.json', '');
    const said: unknown = await readBoundedText(join(this.folder, facts), 'Style preview').then(
      (read) => JSON.parse(read.text),
      () => undefined,
    );
    // Without a usable record the style is still listed, just without a sample.
    if (!isRecord(said)) return undefined;
    return {
      source: this.#addressOf(`${stem}-source.webp`),
      restyled: this.#addressOf(`${stem}-restyled.webp`),
      transparent: definition.transparentBackground,
      ...(said.of !== lookOf(definition) && { outdated: true }),
    };
  }

  /** Nothing for a file that is gone, or damaged. */
  async #read(file: string): Promise<StyleDefinition | undefined> {
    try {
      const read = await readBoundedText(join(this.folder, file), 'Image style');
      // A file in the library holds one style. If the list were empty, this would throw and the
      // file would count as damaged.
      const definition = readImageStylesFile(read.text)[0]!.definition;
      return { ...definition, previewPrompt: definition.previewPrompt ?? SAMPLE_SUBJECT };
    } catch (error) {
      // The exception to returning nothing: a newer format stops the whole listing with a message,
      // where a damaged file would merely be left out.
      if (authorMessageOf(error)?.code === 'file.newer-format') throw new AuthorError(text.images.styles.libraryNewer);
      // A file can vanish between the reading of the folder and the reading of the file, so a
      // missing one isn't reported.
      if (!isMissingPath(error)) reportUnexpectedError(error);
      return undefined;
    }
  }

  /** What the author deletes of the shipped styles stays deleted: they come with the folder, or not at all. */
  #begin(): Promise<void> {
    this.#begun ??= beginLibrary(this.folder).catch((error: unknown) => {
      // Forgets the failed attempt, so that the next call tries again and doesn't get the same
      // error for as long as the instance lives.
      this.#begun = undefined;
      throw error;
    });
    return this.#begun;
  }
}

/** What a sample was made of. Another name changes nothing about it. */
const lookOf = ({ prompt, previewPrompt, transparentBackground }: StyleDefinition): string =>
  sha256HexOfText(canonicalJson({ prompt, previewPrompt, transparentBackground }));

function writeStyle(folder: string, definition: StyleDefinition, id: string): Promise<unknown> {
  return writeFileDurably(join(folder, `${id}.json`), writeImageStylesFile([definition]));
}

/**
 * Fills a temporary folder and then renames it into place, so that the library appears with all
 * shipped styles or not at all. A folder that exists is left alone, even an empty one.
 */
async function beginLibrary(folder: string): Promise<void> {
  const isThere = await readdir(folder).then(
    () => true,
    (error: unknown) => {
      if (isMissingPath(error)) return false;
      // Other errors, such as a lack of permission, don't mean that the library is new.
      throw error;
    },
  );
  if (isThere) return;
  // Made beside the final folder, since a rename can't move a folder to another file system. The
  // parent folder must exist already.
  const made = await mkdtemp(join(dirname(folder), 'new-styles-'));
  try {
    for (const style of SHIPPED_STYLES) await writeStyle(made, style, randomUUID());
    await rename(made, folder);
  } catch (error) {
    await rm(made, { recursive: true, force: true });
    throw error;
  }
}
