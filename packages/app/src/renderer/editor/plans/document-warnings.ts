/**
 * What the editor tells about a slide that shows, but not as it should: pictures and files that are missing or old. Of
 * several problems of a kind it makes one sentence. It also tells of slides that would be missing in a show: those that
 * can't be read stand in no list, and others that can't be drawn may be far down in it.
 */
import { groupedBy } from '@velmora/core/base/data/lists';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { pictureSourceOf } from '@velmora/core/objects/paint/picture-freshness';
import { isPresentedSlide } from '@velmora/core/words/fields/slide-numbers';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

export interface WarningNotice {
  readonly message: string;
  /** Slides are missing, or something is still on its way: the notice stays until that no longer holds. */
  readonly persistent: boolean;
}

export interface WarningContext {
  readonly slides: readonly Pick<ResolvedSlide, 'id' | 'objects' | 'skipped'>[];
  /** The slides that stand for some that can't be drawn. */
  readonly standIns: ReadonlySet<string>;
  readonly sentence: (message: AuthorMessage) => string;
  /** On the slide that is shown. */
  readonly unplayable?: readonly SlideObject[];
}

/** What authors need not hear while they edit: it concerns how the files are written. */
const ABOUT_FILES: ReadonlySet<string> = new Set([
  'file.key-drawn-without',
  'scene.order-unknown',
  'scene.override-uninherited',
  'scene.picture-code-backslash',
  'scene.markdown-table',
  'scene.markdown-task-list',
  'scene.markdown-math',
  'theme-file.order-unknown',
]);
/** Messages that say where another one holds. */
const ABOUT_A_PLACE: ReadonlySet<string> = new Set(['theme.layout-warning', 'file.in-file']);
const ON_ITS_WAY: ReadonlySet<string> = new Set(['file.waiting-icloud', 'file.incomplete', 'file.read-failed']);

/** The messages of issues are a very large union, of which only the code and a few values matter here. */
interface Told {
  readonly code: string;
  readonly values?: Readonly<Record<string, unknown>>;
}
interface Warning extends Omit<Issue, 'authorMessage'> {
  readonly authorMessage: Told;
}

/** Null when there is nothing to tell. */
export function documentWarningNotice(
  issues: readonly Issue[],
  shownSlideId: string | null,
  context: WarningContext,
): WarningNotice | null {
  const { notices } = text;
  const unread = unreadSlides(issues, context);
  const kept = eachOnce((issues as readonly Warning[]).filter((issue) => isTold(issue, shownSlideId)));
  const undrawable = undrawableSlides(shownSlideId, context);
  const { unplayable = [] } = context;
  if (kept.length + unread.size + undrawable.length + unplayable.length === 0) return null;
  const missing = kept.filter((issue) => missingFile(issue) !== undefined);

  const lost = new Map<string, SlideObject>();
  for (const issue of missing) {
    const image = renderedImage(issue, context);
    if (image) lost.set(pictureKey(issue), image);
  }
  const stale = kept.filter((issue) => issue.code === 'picture-out-of-date' && !lost.has(pictureKey(issue)));
  const groups = [...groupedBy(stale, ({ authorMessage }) => authorMessage.code).values()].filter(
    (group) => group.length > 1,
  );
  const grouped = new Set(groups.flat());
  const others = kept.filter(
    (issue) => missingFile(issue) === undefined && !grouped.has(issue) && !lost.has(pictureKey(issue)),
  );
  const sentences = [
    ...(unread.size > 0 ? [notices.slidesUnreadable(unread.size)] : []),
    ...(undrawable.length > 0 ? [text.export.incomplete.undrawable(undrawable)] : []),
    ...unplayable.map((video) => notices.videoUnplayable(text.messageName(objectDisplayName(video)))),
    ...lostPictures([...lost.values()]),
    ...groups.map((group) => {
      const names = group.map((issue) => nameOf(issue, context));
      const isUnrendered = group[0]!.authorMessage.code === 'scene.picture-not-rendered';
      return isUnrendered ? notices.picturesNotRendered(names) : notices.picturesOutOfDate(names);
    }),
    ...missingFiles(
      missing.filter((issue) => !lost.has(pictureKey(issue))),
      context,
    ),
    ...others.map(({ authorMessage }) => sentenceOf(authorMessage, context)),
  ];
  return {
    message: notices.sentences([...new Set(sentences)]),
    persistent:
      unread.size + undrawable.length > 0 || kept.some(({ authorMessage }) => ON_ITS_WAY.has(authorMessage.code)),
  };
}

/** Whoever reads a slide and whoever draws it may tell the same. */
function eachOnce(issues: readonly Warning[]): readonly Warning[] {
  const known = new Map(issues.map((issue) => [JSON.stringify([issue.authorMessage, pictureKey(issue)]), issue]));
  return [...known.values()];
}

function sentenceOf(message: Told, { sentence }: WarningContext): string {
  return sentence(message as AuthorMessage);
}

function isTold(issue: Partial<Warning>, shownSlideId: string | null): boolean {
  const { severity, disposition, source, authorMessage, slideId } = issue;
  const isShown = severity === 'warning' || disposition === 'skip-object';
  if (!isShown || source === 'render' || !authorMessage) return false;
  const { code, values } = authorMessage;
  const told = ABOUT_A_PLACE.has(code) ? (values?.reason as Told | undefined) : authorMessage;
  return !ABOUT_FILES.has(told?.code ?? code) && (slideId === undefined || slideId === shownSlideId);
}

function unreadSlides(issues: readonly Issue[], { slides }: WarningContext): ReadonlySet<string> {
  const shown = new Set(slides.map(({ id }) => id));
  return new Set(
    issues.flatMap(({ source, severity, slideId }) =>
      source === 'velc' && severity === 'error' && slideId !== undefined && !shown.has(slideId) ? [slideId] : [],
    ),
  );
}

/** The numbers of slides that shows and exports leave out. The one on the canvas says so itself. */
function undrawableSlides(shownSlideId: string | null, { slides, standIns }: WarningContext): readonly number[] {
  if (standIns.size === 0) return [];
  return slides.flatMap((slide, index) =>
    standIns.has(slide.id) && slide.id !== shownSlideId && isPresentedSlide(slide) ? [index + 1] : [],
  );
}

const pictureKey = ({ slideId, objectId }: Warning): string => `${slideId}:${objectId}`;

interface MissingFile {
  readonly path: string;
  readonly scope: string;
}

function missingFile({ authorMessage, fileScope = 'presentation' }: Warning): MissingFile | undefined {
  const { code, values = {} } = authorMessage;
  if (code === 'theme-file.file-missing') return { path: String(values.missing), scope: 'theme' };
  if (code !== 'file.unavailable' || values.state !== 'missing') return undefined;
  return { path: String(values.path), scope: fileScope };
}

function objectOf({ slideId, objectId }: Warning, { slides }: WarningContext): SlideObject | undefined {
  return slides.find(({ id }) => id === slideId)?.objects.find(({ id }) => id === objectId);
}

function nameOf(issue: Warning, context: WarningContext): string {
  const object = objectOf(issue, context);
  return object ? objectDisplayName(object) : (issue.objectId ?? '');
}

/** An image whose picture the application makes from code, so that its author can have it made again. */
function renderedImage(issue: Warning, context: WarningContext): SlideObject | undefined {
  const object = objectOf(issue, context);
  return object?.type === 'image' && pictureSourceOf(object) ? object : undefined;
}

/** The images of the slide that are made from code and whose files are gone. */
export function lostPictureIds(issues: readonly Issue[], slideId: string): ReadonlySet<string> {
  const lost = (issues as readonly Warning[]).filter((issue) => issue.slideId === slideId && isLost(issue));
  return new Set(lost.flatMap(({ objectId }) => objectId ?? []));
}

const isLost = (issue: Partial<Warning>): boolean =>
  issue.authorMessage !== undefined && missingFile(issue as Warning) !== undefined;

function lostPictures(images: readonly SlideObject[]): readonly string[] {
  const names = images.map((image) => objectDisplayName(image));
  if (names.length > 1) return [text.notices.picturesFileMissing(names)];
  return names.map((name) => text.notices.pictureFileMissing(text.messageName(name)));
}

function missingFiles(warnings: readonly Warning[], context: WarningContext): readonly string[] {
  const files = groupedBy(warnings, (issue) => {
    const { scope, path } = missingFile(issue)!;
    return `${scope}:${path}`;
  });
  const [first] = warnings;
  if (!first) return [];
  if (files.size > 1) return [text.notices.filesMissing(missingFile(first)!.path, files.size - 1)];
  const { authorMessage } = first;
  if (authorMessage.code !== 'theme-file.file-missing') return [sentenceOf(authorMessage, context)];
  // Each theme file that names the missing one tells it: together they are one sentence.
  const naming = warnings.flatMap(
    (issue) => (issue.authorMessage.values?.files as readonly string[] | undefined) ?? [],
  );
  return [sentenceOf({ ...authorMessage, values: { ...authorMessage.values, files: [...new Set(naming)] } }, context)];
}
