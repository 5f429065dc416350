/** Copies a font of this computer into a theme, so that its slides look the same everywhere. */
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { sha256 } from '@velmora/core/base/digests';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { text } from '@velmora/core/interface/text/current-text';
import { embeddedOpenType } from '@velmora/core/media/fonts/embedded-opentype';
import { admitFontFile } from '@velmora/core/media/fonts/font-admission';
import { extractFontFace } from '@velmora/core/media/fonts/font-files';
import { AuthorError } from '@velmora/core/messages/author-message';
import { THEME_FONT_FILE_BYTES } from '@velmora/storage/constants';
import { removeQuietly, writeOutputFile } from '@velmora/storage/files/durable-writes';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { fileSha256, readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import type { ThemeSetting } from '../../shared/contracts/theme-editing.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { type ComputerFace, isSystemOnly, type SystemFonts, variableFamilyFaces } from './computer-fonts.ts';

const FONTS = 'fonts';
const MEGABYTE = 2 ** 20;
/** Collections hold many faces, of which one is copied. */
const LONGEST_SOURCE = 512 * MEGABYTE;

export interface EmbeddedFont {
  /** Where the faces are in the theme. */
  readonly files: readonly string[];
  /** Those that weren't there before. */
  readonly added: readonly string[];
  /** Takes these away again. */
  discard(): Promise<void>;
}

/**
 * All faces are read and checked before the theme is touched, so a family that can't be carried
 * leaves no file behind. If a later write fails, the files written so far are removed.
 */
export async function embedComputerFont(
  themeRoot: string,
  family: string,
  fonts: Pick<SystemFonts, 'faces'>,
): Promise<EmbeddedFont> {
  const copies = await embeddedFaces(variableFamilyFaces(await fonts.faces(), family), family);
  const folder = join(themeRoot, FONTS);
  await mkdir(folder, { recursive: true, mode: 0o755 });
  const taken = new FolderNames(await folderEntries(folder));
  const added: string[] = [];
  // Reads the list when it is called, so it also covers a copy that stopped halfway. Files that
  // were there before aren't in it and stay.
  const discard = async () => {
    for (const file of added) await removeQuietly(join(themeRoot, file));
  };
  try {
    const files: string[] = [];
    for (const { name, bytes, digest } of copies) {
      // A file is used again only if its name and its whole contents agree. If it can't be read or
      // holds something else, the copy gets a free name beside it.
      const isThere = taken.clashes(name) && (await fileSha256(join(folder, name)).catch(() => null)) === digest;
      const placed = isThere ? name : freeFileName(taken, name);
      if (!isThere) {
        await writeOutputFile(join(folder, placed), bytes, { mode: 0o644, newFile: true });
        // Noted only once it is written, and its name is taken from then on for the faces that
        // follow.
        added.push(`${FONTS}/${placed}`);
        taken.add(placed);
      }
      files.push(`${FONTS}/${placed}`);
    }
    return { files, added, discard };
  } catch (error) {
    await discard();
    throw error;
  }
}

interface FaceCopy {
  readonly name: string;
  readonly bytes: Uint8Array;
  readonly digest: string;
}

/** The faces as a theme carries them. All of them, or a sentence that tells why not. */
async function embeddedFaces(faces: readonly ComputerFace[], family: string): Promise<readonly FaceCopy[]> {
  const { gone, faceTooLarge } = text.themeMessages.computerFont;
  // No faces means that the family isn't on this computer, or not in normal width.
  if (faces.length === 0) throw new AuthorError(gone(family));
  if (faces.some(({ info }) => isSystemOnly(info))) {
    throw new AuthorError({ code: 'font.system-only', values: { family } });
  }
  // Several faces may come from one collection, which is read once.
  const sources = new Map<string, Uint8Array>();
  const copies: FaceCopy[] = [];
  for (const { file, index, info } of faces) {
    let source = sources.get(file);
    if (!source) {
      ({ bytes: source } = await readStableFileSnapshot(file, LONGEST_SOURCE, 'Font').catch((cause: unknown) => {
        throw new AuthorError(gone(family), { cause });
      }));
      sources.set(file, source);
    }
    const bytes = embeddedOpenType(extractFontFace(source, index), { scrambled: true });
    if (bytes.length > THEME_FONT_FILE_BYTES) {
      // Rounded up to a tenth, so that a file just over the limit isn't shown as being equal to
      // it: 10.01 becomes 10.1.
      const size = Math.ceil((bytes.length / MEGABYTE) * 10) / 10;
      throw new AuthorError(faceTooLarge(info.fullName, size, THEME_FONT_FILE_BYTES / MEGABYTE));
    }
    // The finished copy is checked, not the source, since the copy is what the theme will hold.
    const admitted = admitFontFile(bytes, { themeFamily: family });
    if (admitted.refusal) throw new AuthorError(admitted.refusal);
    // The file may have changed since it was scanned, and its number may now lead to a face of
    // another family.
    if (admitted.info.family !== family) throw new AuthorError(gone(family));
    const digest = sha256(bytes);
    // "My Font-Bold" becomes "MyFont-Bold", and a name without any such letter becomes "font". The
    // digest behind it gives the same contents the same name each time, and a changed font
    // another.
    const stem = info.postscriptName.replace(/[^a-z0-9-]/gi, '').slice(0, 63) || 'font';
    copies.push({ name: `${stem}-${digest.slice(0, 16)}.eot`, bytes, digest });
  }
  return copies;
}

/** Runs an edit of the theme that names fonts of this computer. What the edit doesn't take is taken away again. */
export async function withComputerFonts<Outcome extends { readonly status: string }>(
  settings: readonly ThemeSetting[],
  { theme: { root: themeRoot }, themeCopies }: Pick<DocumentHost, 'theme' | 'themeCopies'>,
  fonts: Pick<SystemFonts, 'faces'>,
  run: (settings: readonly ThemeSetting[]) => Promise<Outcome>,
): Promise<Outcome> {
  const embedded: EmbeddedFont[] = [];
  let isTaken = false;
  try {
    const carried: ThemeSetting[] = [];
    for (const setting of settings) {
      // Other settings pass unchanged and keep their place in the order, as do all of them when
      // the theme has no folder.
      if (setting.type !== 'setFontFamily' || setting.source !== 'computer' || themeRoot === undefined) {
        carried.push(setting);
        continue;
      }
      const { source: _source, ...kept } = setting;
      const font = await embedComputerFont(themeRoot, setting.family, fonts);
      // Noted before the next step, so that the files are also removed if that one fails.
      embedded.push(font);
      await themeCopies.add(themeRoot, font.added);
      // The edit gets the files in the theme in place of the source.
      carried.push({ ...kept, files: font.files });
    }
    const outcome = await run(carried);
    // Any other status, like an error, leaves this false, and the added files go. Files that the
    // theme had before stay in either case.
    isTaken = outcome.status === 'applied';
    return outcome;
  } finally {
    if (!isTaken) for (const { discard } of embedded) await discard();
  }
}
