/** The hidden page in which a slide is looked at: `InspectionPage` says what it does. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { textContrastRatios } from '@velmora/core/scene/advice/pixel-contrast';
import { PageConnection } from '../bridge/page-bridge.ts';
import {
  INSPECTION_PAGE_SERVICE,
  type InspectionPage,
  type MomentModels,
} from '../shared/contracts/inspection-page.ts';
import { FilmedSpace } from './show-page/filming/filmed-space.ts';
import { SlideStage } from './show-page/slide-stage.ts';
import { inkedWords, WORDLESS_CSS, wordPlaces } from './slide-inspection/inked-words.ts';
import { FilmedCanvas } from './slide-surface/filmed-canvas.ts';

/**
 * One element serves every slide: preparing replaces its text, so styles of an earlier slide don't
 * pile up.
 */
const slideStyle = document.head.appendChild(document.createElement('style'));

/**
 * These three are set by `prepare` and used unchecked by the other methods, so it has to finish
 * first. They hold a single slide, hence the index 0 throughout.
 */
let canvas: FilmedCanvas;
let stage: SlideStage;
let space: FilmedSpace;
/** Much of a slide's motion leaves its models alone. */
let measured: { readonly seen: unknown; readonly models: MomentModels['models'] } | undefined;

const inspectionPage: InspectionPage = {
  async prepare({ style, scene, settings, size }) {
    slideStyle.textContent = style; // fonts are of the whole page
    const slides = [{ animationScene: scene }];
    canvas = new FilmedCanvas(document.body, size, settings);
    // The stage is built inside the canvas's host, so the canvas must come before it.
    stage = new SlideStage(canvas.host, { slides, settings });
    space = new FilmedSpace({ slides, settings, size });
    canvas.host.shadowRoot!.append(Object.assign(document.createElement('style'), { textContent: WORDLESS_CSS }));
    await stage.ready(0);
  },
  async contrastAt(moment) {
    stage.show({ slide: 0, moment });
    const slide = stage.painted(0)!;
    await space.show(0, slide);
    // The words are gathered while they still show. Only then does the class hide them, so that
    // the pixels hold what lies behind the text, against which its contrast is measured.
    const { texts, unmeasured } = inkedWords(slide.section);
    slide.section.classList.add('is-wordless');
    try {
      await canvas.paint();
      const pixels = { data: canvas.pixels(), width: canvas.canvas.width };
      return { texts: textContrastRatios(pixels, texts), unmeasured };
    } finally {
      // This also runs when painting fails. Otherwise the slide would stay without words for the
      // next moment.
      slide.section.classList.remove('is-wordless');
    }
  },
  async modelsAt(moment) {
    stage.show({ slide: 0, moment });
    const slide = stage.painted(0)!;
    const placed = await space.place(0, slide);
    const places = wordPlaces(slide.section);
    const worded = [...places.keys()];
    // A slide without placed models still answers with its words, and the last measures stay as
    // they are.
    if (!placed) return { models: [], worded };
    const seen = [placed.frame, [...places]];
    // Measures are taken again only when the frame or a word's place differs by content. The map
    // is spread into pairs above so that it can be compared as plain data.
    if (!measured || !sameData(measured.seen, seen)) {
      const { modelMeasures } = await import('./scene3d/measures/model-measures.ts');
      measured = { seen, models: modelMeasures(placed, places) };
    }
    return { models: measured.models, worded };
  },
};

new PageConnection().offer({ [INSPECTION_PAGE_SERVICE]: { ...inspectionPage } });
