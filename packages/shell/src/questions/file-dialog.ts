/**
 * The host's half of a file dialog: it knows the paths, lists the folders and decides what an answer means. What the
 * page sends is checked against the folder that is shown.
 */
import { access, constants, lstat, mkdir, stat } from 'node:fs/promises';
import { basename, dirname, isAbsolute, join, sep } from 'node:path';
import type { FileFilter } from '../desktop-shell.ts';
import type { DrawnFileDialog, DrawnMessage, FileReply, FileWish, FolderView } from './drawn-questions.ts';
import { withTypeEnding } from './file-types.ts';
import { openingProblem, readFolder, systemReason, trailTo, type Step } from './folder-view.ts';
import type { KnownPlace } from './places.ts';
import { typedPath } from './typed-path.ts';
import type { FileDialogWords } from './words.ts';

export interface FileDialogRules {
  readonly chooses: DrawnFileDialog['chooses'];
  readonly several: boolean;
  /**
   * An empty list in a dialog that chooses a name means that a folder is being saved, which
   * changes how `#save` treats names that exist.
   */
  readonly filters: readonly FileFilter[];
  /** See `OpenDialogOptions`. */
  readonly documentFile?: string | undefined;
  readonly home: string;
  /**
   * The page answers with an index into this list, and the view names its place by the same index,
   * so both sides need the same order.
   */
  readonly places: readonly KnownPlace[];
  readonly words: FileDialogWords;
}

/** The longest name that file systems take, in bytes. */
const LONGEST_NAME = 255;

/**
 * Holds the folder on show as a path, a trail and a view, which `visit` replaces together. Names
 * and indexes from the page are looked up in them, so an answer is judged by what is shown now.
 * Until the first `visit` the view is empty and there is no folder to join names to, so call that
 * before granting wishes.
 */
export class FileDialog {
  readonly #rules: FileDialogRules;
  #folder = '';
  #trail: readonly Step[] = [];
  #view: FolderView = { trail: [], place: -1, atTop: true, entries: [] };
  /**
   * Number of the latest visit, by which a slower, earlier one finds out that it has been
   * overtaken.
   */
  #lastVisit = 0;

  constructor(rules: FileDialogRules) {
    this.#rules = rules;
  }

  get view(): FolderView {
    return this.#view;
  }

  /** Of a file that is shown. */
  pathOf(name: string): string | undefined {
    // Comparing with `false` leaves out both folders and names that aren't shown, for which the
    // lookup gives undefined.
    return this.#shown(name)?.folder === false ? join(this.#folder, name) : undefined;
  }

  /** Shows a folder. Nothing comes back when the author went elsewhere meanwhile. */
  async visit(folder: string, marked?: string): Promise<FileReply | undefined> {
    this.#lastVisit += 1;
    const visit = this.#lastVisit;
    const { filters, documentFile, home, places, words } = this.#rules;
    // A folder that can't be read is still visited: it becomes the current one, with no entries
    // and a problem to show, so the author can go up or elsewhere from it.
    const found = await readFolder(folder, filters, documentFile).then(
      (entries) => ({ entries }),
      (error: unknown) => ({ entries: [], problem: openingProblem(error, folder, words) }),
    );
    // If visit 1 is still reading when visit 2 starts, the counter stands at 2 and visit 1 ends
    // here, whichever finishes first. Checked before any field is set, so a late result can't
    // replace a newer folder.
    if (visit !== this.#lastVisit) return undefined;
    this.#folder = folder;
    this.#trail = trailTo(folder, home, words);
    this.#view = {
      trail: this.#trail.map(({ name }) => name),
      place: places.findIndex(({ path }) => path === folder),
      atTop: dirname(folder) === folder,
      marked,
      ...found,
    };
    return { folder: this.#view };
  }

  /** Does what the author wants; `end` takes the chosen paths. */
  async grant(wish: FileWish, end: (paths: readonly string[]) => void): Promise<FileReply | undefined> {
    switch (wish.do) {
      case 'enter':
        return this.#shown(wish.name)?.folder ? this.visit(join(this.#folder, wish.name)) : undefined;
      case 'up':
        // The folder just left is marked in its parent. At the root, `dirname` gives the root
        // again, so this merely reads it anew.
        return this.visit(dirname(this.#folder), basename(this.#folder));
      case 'trail': {
        const step = this.#trail[wish.index];
        // Marks the next step on the way down: from home, Talks, Drafts, index 0 shows home with
        // Talks marked. The last step has no next one, so nothing is marked.
        return step && this.visit(step.path, this.#trail[wish.index + 1]?.name);
      }
      case 'place': {
        const place = this.#rules.places[wish.index];
        return place && this.visit(place.path);
      }
      case 'type':
        return this.#goTo(wish.path, end);
      case 'create':
        return this.#create(wish.name);
      case 'choose':
        return this.#choose(wish.names, end);
      case 'save':
        return this.#save(wish, end);
    }
  }

  #shown(name: string) {
    return this.#view.entries.find((entry) => entry.name === name);
  }

  async #goTo(text: string, end: (paths: readonly string[]) => void): Promise<FileReply | undefined> {
    const { chooses, home, words } = this.#rules;
    // Text that `typedPath` doesn't take for a path is a name in the folder shown.
    const path = typedPath(text, this.#folder, home) ?? join(this.#folder, text);
    try {
      if ((await stat(path)).isDirectory()) return await this.visit(path);
    } catch (error) {
      return { refusal: openingProblem(error, path, words) };
    }
    // The path is a file, which these dialogs can't give back, so its folder is shown with the
    // file marked.
    if (chooses === 'folders' || chooses === 'name') return this.visit(dirname(path), basename(path));
    end([path]);
    return undefined;
  }

  async #create(name: string): Promise<FileReply | undefined> {
    const { words } = this.#rules;
    // Must come before the join: a name with a separator, or `..`, would lead out of the folder
    // shown.
    const refusal = nameRefusal(name, words);
    if (refusal !== undefined) return { refusal };
    const path = join(this.#folder, name);
    try {
      // Not recursive, so a name that exists fails with EEXIST instead of passing silently.
      await mkdir(path);
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      if (code === 'EEXIST') return { refusal: words.nameTaken(name) };
      if (code === 'EACCES' || code === 'EROFS') return { refusal: this.#writeProtected() };
      return { refusal: words.notCreated(name, systemReason(error)) };
    }
    return this.visit(path);
  }

  #choose(names: readonly string[], end: (paths: readonly string[]) => void): undefined {
    const { chooses, several } = this.#rules;
    // For `folders` the comparison is true and only folders match; for `files` it is false and
    // only files do.
    const may = (folder: boolean) => chooses === 'files-and-folders' || (chooses === 'folders') === folder;
    const chosen = names.filter((name) => {
      const entry = this.#shown(name);
      return entry && may(entry.folder);
    });
    // All or nothing: if one of two names isn't shown or is of the wrong kind, 1 is not 2 and the
    // whole choice is ignored.
    if (chosen.length !== names.length || (names.length > 1 && !several)) return;
    if (chosen.length > 0) end(chosen.map((name) => join(this.#folder, name)));
    else if (may(true)) end([this.#folder]);
  }

  async #save(
    { name, filter, replace }: Extract<FileWish, { do: 'save' }>,
    end: (paths: readonly string[]) => void,
  ): Promise<FileReply | undefined> {
    const { filters, home, words } = this.#rules;
    // Joined to the folder, an empty name would give the folder itself.
    if (name === '') return { refusal: words.nameRefused };
    const typed = typedPath(name, this.#folder, home);
    const place = typed ?? join(this.#folder, name);
    // A folder's name leads there, unless it is a folder that is saved.
    if ((typed !== undefined || filters.length > 0) && (await isFolder(place))) return this.visit(place);

    // The ending is added only after the folder check, so `Drafts` opens that folder rather than
    // becoming `Drafts.pdf`. An index outside the filters gives undefined, which leaves the name
    // as it is.
    const path = join(dirname(place), withTypeEnding(basename(place), filters[filter]));
    const folder = dirname(path);
    // Judges the finished name, so an added ending counts towards its length.
    const refusal = nameRefusal(basename(path), words);
    if (refusal !== undefined) return { refusal };
    if (!(await isFolder(folder))) return { refusal: words.missing(basename(folder)) };
    if (!(await mayWrite(folder))) return { refusal: this.#writeProtected(folder) };
    // Whoever saves a folder makes a new one: nothing of the author's is ever replaced by it.
    if (filters.length === 0 && (await lstat(path).catch(() => undefined))) {
      return { refusal: words.nameTaken(basename(path)) };
    }
    // `lstat` looks at the link itself, so a link that leads nowhere counts as present too. Once
    // the author has agreed, the page sends the wish again with `replace` and this is skipped.
    const present = replace ? undefined : await lstat(path).catch(() => undefined);
    if (present) return { replace: this.#replaceQuestion(path) };
    // Nothing is written here; the caller only receives the path.
    end([path]);
    return undefined;
  }

  #writeProtected(folder = this.#folder): string {
    // The root has an empty base name, so its whole path is shown instead.
    return this.#rules.words.writeProtected(basename(folder) || folder);
  }

  /**
   * Button 0 replaces and is marked as the one that loses something; button 1 cancels and is the
   * default, so confirming without a choice keeps the file.
   */
  #replaceQuestion(path: string): DrawnMessage {
    const { words } = this.#rules;
    const folder = basename(dirname(path)) || dirname(path);
    return {
      kind: 'message',
      type: 'warning',
      message: words.replaceQuestion(basename(path)),
      detail: words.replaceFile(folder),
      buttons: [words.replace, words.cancel],
      defaultId: 1,
      cancelId: 1,
      losesId: 0,
    };
  }
}

/** Where a dialog begins: the nearest folder that is there, and the name that the caller proposes. */
export async function startingPoint(
  defaultPath: string | undefined,
  saves: boolean,
  usual: string,
): Promise<{ readonly folder: string; readonly name: string }> {
  // A path that isn't absolute can't name a folder to begin in, so all of it becomes the proposed
  // name.
  if (defaultPath === undefined || !isAbsolute(defaultPath)) return { folder: usual, name: defaultPath ?? '' };
  // A separator at the end marks a folder even when saving, and without a look at whether it
  // exists.
  if (defaultPath.endsWith(sep) || (!saves && (await isFolder(defaultPath)))) return { folder: defaultPath, name: '' };
  let folder = dirname(defaultPath);
  // Climbs until a folder exists. The root is its own parent, which ends the loop even if nothing
  // on the way is there.
  while (!(await isFolder(folder)) && dirname(folder) !== folder) folder = dirname(folder);
  return { folder, name: basename(defaultPath) };
}

function nameRefusal(name: string, words: FileDialogWords): string | undefined {
  // The first pattern catches the empty name, `.` and `..`, but lets `...` pass. `sep` adds the
  // backslash on Windows.
  if (/^\.{0,2}$/.test(name) || /[/\0]/.test(name) || name.includes(sep)) return words.nameRefused;
  // Counts bytes, not characters: 128 times `é` is 256 bytes in UTF-8 and too long.
  return Buffer.byteLength(name) > LONGEST_NAME ? words.nameTooLong : undefined;
}

async function isFolder(path: string): Promise<boolean> {
  // `stat` follows links, so a link to a folder counts as one. Any error, not just a missing path,
  // gives false.
  return (await stat(path).catch(() => undefined))?.isDirectory() ?? false;
}

function mayWrite(folder: string): Promise<boolean> {
  return access(folder, constants.W_OK).then(
    () => true,
    () => false,
  );
}
