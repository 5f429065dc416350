/**
 * Pictures that are made from code: formulas and diagrams. They are drawn here, into files whose names tell their
 * content, and no page takes part: the editor and other programs come the same way.
 *
 * Drawing takes a while. What was drawn for a slide or a theme that is another one by then comes to nothing.
 */
import { PRESENTATION_GENERATED_DIRECTORY } from '@velmora/core/base/names/member-paths';
import type { ObjectPropertyChange, OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import { unsetPictureColor } from '@velmora/core/objects/paint/code-pictures';
import {
  pictureCodeFingerprint,
  pictureLook,
  pictureRenderNeed,
  pictureSourceOf,
} from '@velmora/core/objects/paint/picture-freshness';
import type { ImageObject } from '@velmora/core/objects/records/object-record';
import type { Frame, PictureSource, Point } from '@velmora/core/objects/records/property-values';
import { newPictureFrame, refitPictureFrame } from '@velmora/core/scene/code-picture-frames';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { sha256 } from '@velmora/storage/files/digests';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { imageFileSize } from '@velmora/storage/resources/picture-files';
import { freeFrame } from '../../shared/plans/free-frame.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import type { EditingSession, EditOutcome, EditRequest } from '../runtime/editing-session/session.ts';
import type { CodeDrawing } from '../workers/model-worker/pictures/picture-requests.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { type Bring, bringingFiles } from './brought-files.ts';
import { publish } from './imports.ts';
import { containedMediaFile } from './media-files.ts';
import { importImageBytes } from './media-staging.ts';

export type DrawPicture = (source: PictureSource) => Promise<CodeDrawing>;

/** Why one of the pictures couldn't be drawn, and with it none of them. */
export class PictureRefusedError extends AuthorError {
  readonly objectId: string;
  readonly reason: string;

  constructor(picture: ImageObject, cause: Error, isOneOfSeveral: boolean) {
    const { refusedFor } = text.pictureRender;
    const reason = failureSentence(cause);
    super(isOneOfSeveral ? refusedFor(objectDisplayName(picture), reason) : reason, { cause });
    this.objectId = picture.id;
    this.reason = reason;
  }
}

export interface NewCodePicture {
  readonly slideId: string;
  readonly source: PictureSource;
  /** Where its middle comes to lie on the slide. */
  readonly center: Point;
}

export interface CodePicturesToRender {
  readonly slideId: string;
  readonly objectIds: readonly string[];
  /** The code that the object gets; otherwise each is drawn from its own. */
  readonly source?: PictureSource;
  /** The code that this one takes the place of: an object that has another one by now keeps it. */
  readonly replaces?: PictureSource;
}

export function placeCodePicture(
  session: EditingSession,
  { slideId, source, center }: NewCodePicture,
  draw: DrawPicture,
): Promise<EditOutcome> {
  return inTurn(session.host, async () => {
    const slide = slideOf(session, slideId);
    const before = slide && stateOf(session, slideId, [source]);
    if (!before) return { status: 'stale' };
    const drawn = await draw(source);
    return bringingFiles(session.host, async (bring) => {
      const color = unsetPictureColor({ source });
      const object = {
        type: 'image',
        file: await broughtPicture(session.host, bring, source, drawn),
        source,
        builtFrom: fingerprint(session.host, source),
        ...(color !== undefined && { color }),
        frame: freeFrame(newPictureFrame(drawn, center, before.size), slide, before.size),
      };
      return session.mutate({ ...before.expected, operation: { type: 'insertObject', slideId, object } });
    });
  });
}

/** Draws those whose pictures don't show their code. One that can't be drawn leaves all as they are. */
export function renderCodePictures(
  session: EditingSession,
  request: CodePicturesToRender,
  draw: DrawPicture,
  edit: Pick<EditRequest, 'isOutside'> = {},
): Promise<EditOutcome> {
  const { slideId, source } = request;
  const { host } = session;
  return inTurn(host, async () => {
    const pictures = picturesToRender(session, request);
    if (!pictures) return { status: 'stale' };
    const sources = pictures.map((picture) => source ?? pictureSourceOf(picture)!);
    const { size, expected } = stateOf(session, slideId, sources)!;
    return bringingFiles(host, async (bring) => {
      const operations: OperationRecord[] = [];
      for (const [index, picture] of pictures.entries()) {
        const code = sources[index]!;
        const old = await sizeOfFile(host, picture);
        if (old && isInStep(host, picture, code)) continue;
        const drawn = await draw(code).catch((error: unknown) => {
          throw isAuthorError(error) ? new PictureRefusedError(picture, error, pictures.length > 1) : error;
        });
        const file = await broughtPicture(host, bring, code, drawn);
        const frame = refitPictureFrame(picture, old, drawn, size);
        operations.push(...redrawn({ slideId, picture, file, frame, code, builtFrom: fingerprint(host, code) }));
      }
      if (operations.length === 0) return { status: 'no-change', skipped: [] };
      const operation = { type: 'batch', operations } as const;
      return session.mutate({ ...edit, ...expected, operation, step: 'renderPicture' });
    });
  });
}

// What stands

type CodePicture = SlideObject & ImageObject & { readonly file?: string };

function madeFromCode(object: SlideObject): object is CodePicture {
  return object.type === 'image' && pictureSourceOf(object) !== undefined;
}

/** Nothing when one of them has gone, or has other code by now. */
function picturesToRender(
  session: EditingSession,
  { slideId, objectIds, source, replaces }: CodePicturesToRender,
): readonly CodePicture[] | undefined {
  const slide = slideOf(session, slideId);
  const objects = objectIds.map((id) => slide?.objects.find((object) => object.id === id));
  const pictures = objects.flatMap((object) => (object && madeFromCode(object) ? [object] : []));
  if (slide && pictures.length === objectIds.length) {
    const isReplaced = replaces && pictures.some((picture) => !isSameSource(pictureSourceOf(picture), replaces));
    return isReplaced ? undefined : pictures;
  }
  if (source || objects.includes(undefined)) return undefined;
  const others = objects.flatMap((object) => (object && !madeFromCode(object) ? [object.id] : []));
  throw new TypeError(`Render takes images made from code, not ${others.join(', ')}`);
}

const slideOf = (session: EditingSession, slideId: string): ResolvedSlide | undefined =>
  session.presentation.slides.find(({ id }) => id === slideId);

/** What the drawing is made for. A diagram has the letters of its theme. */
function stateOf(
  session: EditingSession,
  slideId: string,
  sources: readonly PictureSource[],
): { readonly size: SlideSize; readonly expected: Partial<EditRequest> } | undefined {
  if (!slideOf(session, slideId)) return undefined;
  const { theme } = session.host;
  const isThemed = sources.some(({ type }) => type === 'mermaid');
  return {
    size: theme.resolved.master.size,
    expected: {
      unchangedSince: { revision: session.revision, slides: [slideId] },
      ...(isThemed && { expectTheme: theme.revision }),
    },
  };
}

const lookOf = ({ theme }: DocumentHost) => pictureLook((role) => theme.resolved.master.fonts[role].family);

const fingerprint = (host: DocumentHost, source: PictureSource): string => pictureCodeFingerprint(source, lookOf(host));

const isInStep = (host: DocumentHost, picture: CodePicture, source: PictureSource): boolean =>
  pictureRenderNeed({ ...picture, source }, lookOf(host)) === 'none';

const isSameSource = (one: PictureSource | undefined, other: PictureSource): boolean =>
  one?.type === other.type && one.code === other.code;

/** Nothing when there is no file, or none that can be shown. */
export async function sizeOfFile(
  { folder, theme }: DocumentHost,
  { file, scope }: Pick<CodePicture, 'file' | 'scope'>,
) {
  const root = scope === 'theme' ? theme.root : folder.root;
  if (file === undefined || root === undefined) return undefined;
  return containedMediaFile(root, file)
    .then(imageFileSize)
    .catch(() => undefined);
}

// What is made

/** The same picture is the same file. */
function broughtPicture(host: DocumentHost, bring: Bring, { type }: PictureSource, { svg }: CodeDrawing) {
  const bytes = Buffer.from(svg);
  const name = `${type === 'latex' ? 'formula' : 'diagram'}-${sha256(bytes).slice(0, 6)}.svg`;
  const { root } = host.folder;
  const options = { directory: PRESENTATION_GENERATED_DIRECTORY, reuse: 'same-name' } as const;
  return writingInto(root, async () => bring(publish(host, await importImageBytes(root, name, bytes, options))));
}

interface RedrawnPicture {
  readonly slideId: string;
  readonly picture: CodePicture;
  readonly file: string;
  /** When it is another one. */
  readonly frame: Frame | undefined;
  readonly code: PictureSource;
  readonly builtFrom: string;
}

/** Another file takes much along that was said of the old one. This one shows the same object. */
function redrawn({ slideId, picture, file, frame, code, builtFrom }: RedrawnPicture): OperationRecord[] {
  const on = { slideId, objectId: picture.id };
  const { alt } = picture;
  const changes: readonly ObjectPropertyChange[] = [
    { property: 'source', value: code },
    { property: 'builtFrom', value: builtFrom },
    ...(alt === undefined ? [] : [{ property: 'alt', value: alt } as const]),
  ];
  return [
    ...(picture.file === file ? [] : [{ type: 'replaceMedia', ...on, file } as const]),
    { type: 'updateObjectProperties', ...on, changes },
    ...(frame ? [{ type: 'transformObjects', slideId, transforms: [{ objectId: picture.id, frame }] } as const] : []),
  ];
}

// One after the other

const queues = new WeakMap<DocumentHost, Promise<unknown>>();

function inTurn<Outcome>(host: DocumentHost, work: () => Promise<Outcome>): Promise<Outcome> {
  const before = queues.get(host) ?? Promise.resolve();
  const turn = before.then(work, work);
  queues.set(host, turn);
  return turn;
}
