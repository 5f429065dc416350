/**
 * The page on which a publication plays, as the publishing service gives it to browsers. What it shows was written by
 * strangers: its policy lets it run the player and nothing else, and load nothing but what belongs to it. Web videos play in
 * frames, which show the players of their sites and no other page.
 */
import { type FaceDescriptor, matchFace } from '@velmora/core/media/fonts/face-matching';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { fontFaceRules, sceneFontFamily } from '@velmora/core/markup/fonts';
import { escapeHtml } from '@velmora/core/markup/write';
import { WEB_VIDEO_PLAYERS } from '@velmora/core/objects/records/web-video-links';
import type { PublicationManifest, PublicationPage } from './page-record.ts';

/** Where the service has what publications share, by digests. Relative to the page or whole. */
export interface SharedAddresses {
  readonly script: string;
  readonly scene3d: string;
  readonly css: string;
  readonly font: (sha256: string) => string;
}

export interface PlayerPage {
  readonly html: string;
  /** The `Content-Security-Policy` to send with it. */
  readonly policy: string;
}

/** For SVG files of a publication: opened by their own address, they would be pages that run what is in them. */
export const PUBLISHED_DRAWING_POLICY = "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox";

/** Marks the page of a publication that tells what it was made with. */
export const BRANDING_ATTRIBUTE = 'data-vq-branding';
/** Says where the page has what plays films of 3D layers. */
export const SCENE_3D_PLAYER_ATTRIBUTE = 'data-vq-scene3d';
/** Holds the words of the player, which it needs before it has read the presentation. */
export const PLAYER_TEXTS_ATTRIBUTE = 'data-vq-texts';

/** @param origin of the service, such as `https://view.example` */
export function playerPage(
  { locale, title, texts, fonts, sections }: Pick<PublicationPage, 'locale' | 'title' | 'texts' | 'fonts' | 'sections'>,
  { branding }: Pick<PublicationManifest, 'branding'>,
  { script, scene3d, css, font }: SharedAddresses,
  origin: string,
): PlayerPage {
  const faces = fonts.flatMap(({ sha256, weight, style }) => {
    const served = SERVED_FONT_FACES.find((face) => face.sha256 === sha256);
    if (!served) return [];
    const { family, unicodeRange } = served;
    return [{ family: sceneFontFamily(family), weight, style, url: font(sha256), unicodeRange }];
  });
  const preloads = firstFaces(sections[0] ?? '', faces).map(
    ({ url }) => `<link rel="preload" as="font" crossorigin href="${escapeHtml(url)}">`,
  );
  const attributes = [
    'data-vq-web="true"',
    `${SCENE_3D_PLAYER_ATTRIBUTE}="${escapeHtml(scene3d)}"`,
    `${PLAYER_TEXTS_ATTRIBUTE}="${escapeHtml(JSON.stringify(texts))}"`,
    ...(branding ? [BRANDING_ATTRIBUTE] : []),
  ];
  const html = `<!doctype html>
<html lang="${escapeHtml(locale)}">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <title>${escapeHtml(title)}</title>
    <link rel="icon" href="data:,">
    ${preloads.join('')}
    <style>${fontFaceRules(faces)}</style>
    <link rel="stylesheet" href="${escapeHtml(css)}">
  </head>
  <body ${attributes.join(' ')}>
    <noscript lang="${escapeHtml(texts.language)}">${escapeHtml(texts.own.noScript)}</noscript>
    <script src="${escapeHtml(script)}"></script>
  </body>
</html>
`;
  const policy = [
    "default-src 'none'",
    `script-src ${[script, scene3d].map((address) => new URL(address, origin).href).join(' ')}`,
    'worker-src blob:', // the player puts 3D films together in threads of its own
    `style-src ${origin} 'unsafe-inline'`,
    `img-src ${origin} data:`,
    `media-src ${origin}`,
    `font-src ${origin}`,
    `connect-src ${origin}`,
    `frame-src ${WEB_VIDEO_PLAYERS.join(' ')}`,
    "base-uri 'none'",
    "form-action 'none'",
  ];
  return { html, policy: policy.join('; ') };
}

/**
 * The faces in which the texts of a slide are written. The browser would ask for them only once the player has drawn the
 * slide, and until they come its words stand in another font.
 */
function firstFaces<Face extends FaceDescriptor & { readonly family: string }>(
  section: string,
  faces: readonly Face[],
): readonly Face[] {
  const roles = new Map(Array.from(section.matchAll(FONT_ROLE), ([, role, family]) => [role, family]));
  const used = Array.from(section.matchAll(TEXT_FONT), ([, role, family = roles.get(role), style, weight]) => {
    const cuts = faces.filter((face) => face.family === family);
    return matchFace(cuts, Number(weight), style === 'italic');
  });
  return [...new Set(used.filter((face) => face !== undefined))];
}

const FONT_ROLE = /--font-(\w+):&quot;([^&]+)&quot;/g;
const TEXT_FONT =
  /font-family:(?:var\(--font-(\w+)\)|&quot;([^&]+)&quot;)[^"]*?;font-style:(\w+);[^"]*?font-weight:(\d+)/g;
