/** The publishing service on this computer: it takes publications as they are uploaded, and browsers play them. */
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { gzipSync } from 'node:zlib';
import { readPublicationPage } from '../../packages/app/src/main/web-publication/page-reader.ts';
import { readPlayer } from '../../packages/app/src/main/web-publication/player-files.ts';
import {
  PUBLICATION_PAGE,
  type PublicationManifest,
} from '../../packages/app/src/shared/web-publication/page-record.ts';
import { playerPage, PUBLISHED_DRAWING_POLICY } from '../../packages/app/src/shared/web-publication/player-page.ts';
import type { PlainRecord } from '../../packages/core/src/base/data/plain-data.ts';
import { SERVED_FONT_FACES } from '../../packages/core/src/media/fonts/served-font-faces.ts';
import { sha256 as sha256Of } from '../../packages/storage/src/files/digests.ts';

/**
 * Relative to the folder the tests are started in, as is the build of the player below. Both have
 * to be there before the service is used.
 */
const FONTS = resolve('.shipped/bundled/fonts');

/** Gives the bytes of a file by its digest. */
export type PublishedBytes = (sha256: string) => Promise<Uint8Array>;

interface Published {
  readonly manifest: PublicationManifest;
  readonly name: string;
  readonly url: string;
  readonly publishedAt: string;
}

export interface StandInPublishing extends AsyncDisposable {
  /** The names of what is published now. */
  readonly published: () => readonly string[];
  /** How many files were uploaded. */
  readonly uploaded: () => number;
  /** Uploads get no answer before this settles. */
  waitsFor: Promise<unknown>;

  readonly origin: string;
  /** The addresses that browsers asked for. */
  readonly asked: readonly string[];
  /** Puts a publication under an address, which it gives, when its record is one. */
  show(name: string, manifest: PublicationManifest, bytes: PublishedBytes): Promise<string>;
}

export async function startPublishing(): Promise<StandInPublishing> {
  const player = await readPlayer(resolve('.build'));
  const asked: string[] = [];
  // What browsers can get, by the exact path. The values are functions, so a file can be fetched
  // when it is asked for rather than when it is put up.
  const pages = new Map<string, (response: ServerResponse) => Promise<void>>();
  // Packs the bytes once, when the page is put up, and gives the same packed bytes to each request
  // after that.
  const send = (type: string, bytes: Uint8Array | string, more: Readonly<Record<string, string>> = {}) => {
    const packed = gzipSync(bytes);
    return async (response: ServerResponse) =>
      void response.writeHead(200, { 'content-type': type, 'content-encoding': 'gzip', ...more }).end(packed);
  };
  pages.set('/player.js', send('text/javascript; charset=utf-8', player.script));
  pages.set('/scene3d.js', send('text/javascript; charset=utf-8', player.scene3d));
  pages.set('/player.css', send('text/css; charset=utf-8', player.css));
  // Reads and packs a font only when a browser asks for it, so starting the service does not load
  // the files of the fonts.
  for (const { sha256, file } of SERVED_FONT_FACES) {
    pages.set(`/fonts/${sha256}`, async (response) => send('font/ttf', await readFile(join(FONTS, file)))(response));
  }

  // Kept by digest and shared by the publications, so a file that came with one need not be
  // uploaded again for another.
  const files = new Map<string, Uint8Array>();
  const links = new Map<string, Published>();
  const uploads = new Map<string, PlainRecord>();
  let [uploaded, version] = [0, 0];
  // Works for a presentation without a link too: the empty defaults keep the taking apart from
  // failing, and publication is then null, while the version, the limit and the used places are
  // still told.
  const statusOf = (presentation: string) => {
    const link = links.get(presentation);
    const { manifest, ...told } = link ?? {};
    const { generation, branding, files: listed = [] } = manifest ?? {};
    const bytes = listed.reduce((sum, file) => sum + file.bytes, 0);
    const publication = link ? { ...told, generation, branding, slides: 1, bytes } : null;
    return { version: `v${version}`, publication, limit: 2, used: links.size };
  };
  /** What the application asks, once its files are taken apart. */
  const answerTo = async (order: PlainRecord): Promise<unknown> => {
    const presentation = String(order.presentation);
    switch (order.action) {
      case 'begin': {
        const { files: listed } = order.manifest as PublicationManifest;
        // Asks only for what is not here yet, and once for files with the same content: of three
        // files where two are equal and one is known, at most one digest is missing.
        const missing = new Set(listed.map(({ sha256 }) => sha256).filter((sha256) => !files.has(sha256)));
        uploads.set(`u${uploads.size}`, order);
        // The map has grown by one on the line before, hence the minus: the first upload is stored
        // as u0 when the size is 0, and told as u0 when it is 1.
        return { upload: `u${uploads.size - 1}`, missing: [...missing] };
      }
      case 'finish': {
        // Takes up the order that was kept at the beginning, which has the manifest and the name.
        // The address and the time are not in it and are made here, after the files have come.
        const { manifest, name } = uploads.get(String(order.upload)) as unknown as Published;
        // The service is declared further down. That works because this runs only for a request,
        // and the server listens after this function has been defined.
        const url = await service.show(presentation, manifest, async (sha256) => files.get(sha256)!);
        links.set(presentation, { manifest, name, url, publishedAt: new Date().toISOString() });
        break;
      }
      case 'unpublish':
        links.delete(presentation);
        break;
      case 'list':
        return {
          version: `v${version}`,
          publications: Array.from(links, ([id, link]) => ({ ...link, presentation: id })),
        };
      // Any other action changes nothing and returns here, before the version is raised.
      default:
        return statusOf(presentation);
    }
    // Reached only by finishing and unpublishing, which break out of the switch. The first
    // publication thus turns v0 into v1.
    version += 1;
    return statusOf(presentation);
  };
  const answerUpload = async (request: IncomingMessage, response: ServerResponse) => {
    const chunks: Buffer[] = [];
    for await (const chunk of request) chunks.push(chunk as Buffer);
    const body = Buffer.concat(chunks);
    // The digest is the fourth part of the path. A shorter path has none, and its body is an order
    // in JSON instead of a file.
    const [, , , , digest] = request.url!.split('/');
    // Checked after the whole body has been read, and before it is parsed or stored. The code
    // tells the application that its author has to sign in.
    if (!request.headers.authorization?.startsWith('Bearer ')) {
      const authorMessage = { code: 'publication.sign-in' };
      return void response.writeHead(401).end(JSON.stringify({ authorMessage }));
    }
    if (digest === undefined) return void response.end(JSON.stringify(await answerTo(JSON.parse(body.toString()))));
    // Only files wait here, as orders have been answered above. The promise is read anew for each
    // upload, so a test can put in another to hold back those that follow.
    await service.waitsFor;
    // The bytes must have the digest they were sent under. Otherwise they are neither kept nor
    // counted, and the file is still missing at the next beginning.
    if (sha256Of(body) !== digest) return void response.writeHead(400).end('{}');
    files.set(digest, body);
    uploaded += 1;
    response.end('{}');
  };

  const server = createServer((request, response) => {
    // Posts come from the application, so they are not among the addresses that browsers asked
    // for.
    if (request.method === 'POST') return void answerUpload(request, response);
    asked.push(request.url!);
    const page = pages.get(request.url!);
    if (page) void page(response);
    else response.writeHead(404).end();
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const font = (sha256: string) => `/fonts/${sha256}`;
  // The same paths for each publication: the player and the fonts are served once, outside the
  // folders of the publications.
  const shared = { script: '/player.js', scene3d: '/scene3d.js', css: '/player.css', font };
  const service: StandInPublishing = {
    origin,
    asked,
    published: () => Array.from(links.values(), ({ name }) => name),
    // A function rather than a value, since the count goes on changing after the service has been
    // given out.
    uploaded: () => uploaded,
    waitsFor: Promise.resolve(),
    async show(name, manifest, bytes) {
      // The manifest has to list the file with the page record. Its digest leads to the text, and
      // the paths of the manifest go along when the record is read.
      const record = manifest.files.find(({ path }) => path === PUBLICATION_PAGE)!;
      const text = new TextDecoder().decode(await bytes(record.sha256));
      const page = await readPublicationPage(JSON.parse(text), new Set(manifest.files.map(({ path }) => path)));
      const { html, policy } = playerPage(page, manifest, shared, origin);
      // The path ends in a slash, so that relative addresses in the page lead to the files put up
      // below it.
      pages.set(`/${name}/`, send('text/html; charset=utf-8', html, { 'content-security-policy': policy }));
      for (const { path, sha256, mime } of manifest.files) {
        const isDrawing = mime === 'image/svg+xml';
        // A drawing can be opened as a document of its own, where the policy of the page does not
        // hold, so it gets one with its own answer.
        const more = isDrawing ? { 'content-security-policy': PUBLISHED_DRAWING_POLICY } : {};
        // The bytes are fetched at each request and sent unpacked, so showing a publication reads
        // only its page record.
        pages.set(`/${name}/${path}`, async (response) => {
          response.writeHead(200, { 'content-type': mime, ...more }).end(await bytes(sha256));
        });
      }
      return `${origin}/${name}/`;
    },
    async [Symbol.asyncDispose]() {
      // Cuts browsers and uploads that are still connected, including one held back by waitsFor.
      // Closing would otherwise wait for them.
      server.closeAllConnections();
      await new Promise((closed) => server.close(closed));
    },
  };
  return service;
}
