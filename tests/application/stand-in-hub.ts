/** A theme hub on this computer: it offers the application's own themes as if somebody had published them. */
import { cp, mkdir, readFile, readdir } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { writeZipArchive } from '../../packages/storage/src/archives/write-zip.ts';
import { sha256 } from '../../packages/storage/src/files/digests.ts';
import { APP_SETTINGS_FILE } from '../../packages/storage/src/files/state-folder.ts';
import { readTheme } from '../../packages/storage/src/themes/folder.ts';
import { writeThemePackageFolder } from '../../packages/storage/src/themes/package.ts';

/**
 * Found from the place of this module, so it does not depend on the folder that the tests are
 * started in.
 */
const BUNDLED = resolve(import.meta.dirname, '../../packages/app/bundled');
const SIZE = { width: 1920, height: 1080 };

export interface StandInHub {
  readonly origin: string;
  /** The methods and addresses that were asked for. */
  readonly asked: readonly string[];
  close(): void;
}

/** @param place for its packages */
export async function startHub(place: string): Promise<StandInHub> {
  // What is served as bytes, by path. Covers and packages are read or made once at the start and
  // stay in memory.
  const files = new Map<string, Uint8Array>();
  // Each theme gives two records: a card for the lists and a fuller release for its own page. Two
  // of them cover the gaps that a hub may have: basic has an author without a name, and stage has
  // no ratings, so its average is null.
  const themes = await Promise.all(
    (await readdir(join(BUNDLED, 'themes'))).map(async (key) => {
      const { name, category } = await readTheme(join(BUNDLED, 'themes', key));
      const cover = await readFile(join(BUNDLED, 'previews/en', `${key}.png`));
      const archive = await packaged(key, place);
      files.set(`/covers/${key}`, cover);
      files.set(`/packages/${key}`, archive);
      const picture = { url: `/covers/${key}`, ...SIZE };
      // The short form that goes on the card. The full release below takes it over and adds the
      // digest, the size, the package and the slides, so the two cannot disagree on the id or the
      // cover.
      const release = { id: `${key}-1`, cover: picture };
      return {
        card: {
          id: `hub-${key}`,
          name: `${name} by others`,
          category,
          tags: ['calm', key],
          author: { name: key === 'basic' ? null : 'Ada Example' },
          rating: key === 'stage' ? { average: null, count: 0 } : { average: 4.5, count: 1234 },
          installs: 12_345,
          release,
        },
        release: {
          ...release,
          sha256: sha256(archive),
          bytes: archive.length,
          archiveUrl: `/packages/${key}`,
          slides: [picture, picture, picture, picture],
        },
      };
    }),
  );

  const asked: string[] = [];
  const answerTo = (url: URL): unknown => {
    // The path begins with a slash, so the first piece is empty and the fourth is the id. A path
    // with three parts asks for one theme, a shorter one for a list.
    const [, , , id] = url.pathname.split('/');
    if (id !== undefined) {
      // The id has to be that of a card, such as hub-basic. For any other there is no theme to
      // take apart, and this throws.
      const { card, release } = themes.find((theme) => theme.card.id === id)!;
      return { theme: { ...card, description: `What ${card.name} is for.\n\nAnd a second paragraph.` }, release };
    }
    const [words, category] = [url.searchParams.get('q') ?? '', url.searchParams.get('category')];
    // The category must match exactly, the words anywhere in the name and in either case. Without
    // words the search is for an empty text, which each name contains.
    const found = themes
      .map(({ card }) => card)
      .filter((card) => category === null || card.category === category)
      .filter(({ name }) => name.toLowerCase().includes(words.toLowerCase()));
    // The cursor is the index to start from, as text. Of six themes the first page has four and
    // gives 4 as the next cursor; the second starts there, has two and gives null.
    const start = Number(url.searchParams.get('cursor') ?? 0);
    return { themes: found.slice(start, start + 4), next: start + 4 < found.length ? String(start + 4) : null };
  };
  const server = createServer((request, response) => {
    // Noted before anything is looked up, with the query, so a test also sees which words and
    // cursors were asked for.
    asked.push(`${request.method} ${request.url}`);
    // The request has only a path, and URL needs a whole address. The host is there for parsing
    // alone.
    const url = new URL(request.url!, 'http://hub');
    const file = files.get(url.pathname);
    if (file) response.writeHead(200, { 'content-type': 'image/png' }).end(file);
    else response.end(JSON.stringify(answerTo(url)));
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    asked,
    // Does not wait for connections that are still open, unlike an asynchronous close.
    close: () => void server.close(),
  };
}

/**
 * Puts together the folder of the package, adds the example and the cover, and zips it last, as
 * the archive holds only what is in the folder by then. The bytes are read back for the digest and
 * the size on the release.
 */
async function packaged(key: string, place: string): Promise<Uint8Array> {
  const theme = { themeKey: key, themeRoot: join(BUNDLED, 'themes', key) };
  const { themeRoot } = await writeThemePackageFolder(theme, join(place, 'packages'));
  await cp(join(BUNDLED, 'examples', key), join(themeRoot, 'example'), { recursive: true });
  // Not recursive, so it fails if the folder of the package already has previews.
  await mkdir(join(themeRoot, 'previews'));
  await cp(join(BUNDLED, 'previews/en', `${key}.png`), join(themeRoot, 'previews/cover.jpg'));
  const archive = join(place, `${key}.vlqtheme`);
  await writeZipArchive(themeRoot, archive, { prefix: key });
  return readFile(archive);
}

/**
 * Changes the address of the hub alone and carries the other settings over, so a test can use this
 * on a state folder that already has some.
 */
export async function useHub(state: string, themeHub: string): Promise<void> {
  await new AppSettingsStore(join(state, APP_SETTINGS_FILE)).update((settings) => ({ ...settings, themeHub }));
}
