/** Pictures of slides for programs, made as exports are: from the presentation as it stands now, in a hidden page. */
import { dirname } from 'node:path';
import { slideClicks } from '@velmora/core/animation/show-animation';
import type { RenderedSlide, RenderRequest } from '@velmora/core/automation/methods/slides';
import { text } from '@velmora/core/interface/text/current-text';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { SlideSize } from '@velmora/core/themes/records';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import { scheduleSlides } from '../../../shared/show/schedule-slides.ts';
import { captureSlidePictures, exportPixels } from '../../capture/capture-slides.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import { captureShowFrame } from '../../exports/movie/show-frame.ts';
import type { ExportDocument } from '../../output/export-document.ts';
import type { DocumentServices } from '../../output/staged-document.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { drawingIssues } from '../slide-inspection/drawing-issues.ts';
import { measuredContrast, sampledValues } from '../slide-inspection/measurements.ts';
import { measuredModels, type ModelMeasureServices } from '../slide-inspection/model-measurements.ts';
import { joinedSlideOf, withSlideDocument } from '../slide-inspection/slide-document.ts';
import type { WindowContext } from '../window-context.ts';

export type SlideMethodServices = HiddenWork & DocumentServices;
export type SlideMeasureServices = SlideMethodServices & ModelMeasureServices;

const DEFAULT_EDGE = 1280;
/** Seconds after a click. The picture is made as a frame of a movie, and that has its end. */
const LATEST = 36_000;

/**
 * Rendering is the one method with work of its own here, since its picture either travels in the
 * answer or goes to a file. The measuring methods hand the request on, and sampling needs none of
 * the services.
 */
export function agentSlideMethods(
  services: SlideMeasureServices,
): Pick<MethodHandlers, 'slides.render' | 'slides.measure3D' | 'slides.measureContrast' | 'slides.sample'> {
  return {
    'slides.render': async ({ output, ...request }, context): Promise<RenderedSlide> => {
      // Settled before anything is drawn: when the place is refused, the call ends here without
      // the work of a hidden page.
      const place = output === undefined ? undefined : await outsidePresentation(output, 'file');
      // The bytes are split off, so neither answer below carries the raw picture beside its base64
      // text or its path.
      const { png, ...slide } = await renderedSlide(services, request, context);
      if (place === undefined) {
        return { ...slide, image: { mimeType: 'image/png', data: Buffer.from(png).toString('base64') } };
      }
      // Awaited before the answer names the file, so a path is given only once the writing has
      // ended. The mode 0o644 lets the owner write and everybody else only read.
      await writingInto(dirname(place), () => writeFileExclusive(place, png, 0o644), text.export.driveFull);
      return { ...slide, outputFiles: [place] };
    },
    'slides.measure3D': (request, context) => measuredModels(services, request, context),
    'slides.measureContrast': (request, context) => measuredContrast(services, request, context),
    'slides.sample': sampledValues,
  };
}

type Picture = Omit<RenderedSlide, 'image' | 'outputFiles'> & { readonly png: Uint8Array };

/**
 * Makes the picture in one of two ways. With a click or a time, it is a frame of the running show,
 * from playedSlide; with neither, it is a still of the final state, captured as an export is.
 */
async function renderedSlide(
  services: SlideMethodServices,
  { slideId, longestEdge = DEFAULT_EDGE, ...moment }: RenderRequest,
  context: WindowContext,
): Promise<Picture> {
  // Compared with undefined, because 0 is a real answer for both: click 0 asks for the slide
  // before its first click.
  const plays = moment.click !== undefined || moment.time !== undefined;
  const choice = { slideId, state: plays ? 'authored' : 'final', across: longestEdge } as const;
  return withSlideDocument(services, context, choice, async ({ document, joined, signal }) => {
    const issues = drawingIssues(joined).filter((issue) => issue.slideId === slideId);
    // Without issues this is false, and spreading false adds nothing, so the answer then has no
    // "issues" at all instead of an empty list.
    const told = issues.length > 0 && { issues: issues.map(agentIssue) };
    // Measured by the larger side, so an upright slide is bound by its height: 1080 × 1920 at the
    // default edge gives 1280 / 1920, two thirds.
    const factor = longestEdge / Math.max(document.width, document.height);
    const { width, height } = exportPixels(document, factor);
    if (plays) return { ...(await playedSlide(services, document, moment, { width, height }, signal)), ...told };
    const pictures: Uint8Array[] = [];
    // Pictures come through the callback, not as a result. The document is made for one slide, so
    // the first picture is the one that was asked for.
    await captureSlidePictures(services, document, { factor, signal, onPicture: (png) => pictures.push(png) });
    const { slide, actions } = joinedSlideOf(joined, slideId);
    // A still shows the slide with all its clicks played, so their number is what it reports: 3
    // for a slide of three clicks. It has no time, as nothing runs.
    return { slideId, click: slideClicks(slide, actions).length, width, height, ...told, png: pictures[0]! };
  });
}

/** The slide while it is shown. */
async function playedSlide(
  services: SlideMethodServices,
  document: ExportDocument,
  moment: Pick<RenderRequest, 'click' | 'time'>,
  size: SlideSize,
  signal: AbortSignal,
): Promise<Picture> {
  // The document holds the wanted slide first, and the capture below relies on the same position
  // when it asks for slide 0.
  const { slideId } = document.slides[0]!;
  const clicks = scheduleSlides(document.slides)[0]!.steps.length;
  // A request with a time alone counts from the last click: with three clicks and a time of 2, the
  // frame is two seconds after the third.
  const { click = clicks, time } = moment;
  // The count itself is allowed, since click 0 stands before the first: a slide of three clicks
  // takes 3 and refuses 4.
  if (click > clicks) {
    const words = `Slide "${slideId}" plays ${clicks} ${clicks === 1 ? 'click' : 'clicks'}`;
    throw new AgentError('refused', `${words}, so "slides_render.click" is from 0 to ${clicks}.`);
  }
  if (time !== undefined && time > LATEST) {
    throw new AgentError('refused', `"slides_render.time" is in seconds, from 0 to ${LATEST}.`);
  }
  const options = { size, name: text.export.names.png, signal };
  const frame = await captureShowFrame(services, document, { slide: 0, click, time }, options);
  // The capture tells of media that can't be decoded in its result and doesn't throw, so this has
  // to be asked before the picture is read from the frame.
  if ('unplayable' in frame) {
    const what = frame.unplayable.kind === 'gif' ? 'An animated GIF' : 'A video';
    const words = `${what} on slide "${slideId}" can’t be decoded, so the show can’t play it. Replace its file.`;
    throw new AgentError('refused', words);
  }
  // The time is the frame's own and not the requested one, which may have been left out.
  return { slideId, click, time: frame.time, ...size, png: frame.png };
}
