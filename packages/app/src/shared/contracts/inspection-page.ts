/** The hidden page in which a slide is looked at moment by moment, for programs that ask how it reads. */
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { AgentModelMeasure, MomentContrast } from '@velmora/core/automation/measure-results';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideSize } from '@velmora/core/themes/records';

export const INSPECTION_PAGE_FILE = 'inspection-page.html';
export const INSPECTION_PAGE_SERVICE = 'inspection';

export interface InspectedSlide {
  /** With the fonts. */
  readonly style: string;
  readonly scene: AnimationScene;
  /** Of the slide. */
  readonly settings: SlideSize;
  /** Of its picture, in pixels. */
  readonly size: SlideSize;
}

export interface MomentModels {
  readonly models: readonly AgentModelMeasure[];
  /** The objects that show words which lie flat on the slide. */
  readonly worded: readonly string[];
}

export interface InspectionPage {
  prepare(slide: InspectedSlide): Promise<void>;
  /** How the words read against what lies behind them. */
  contrastAt(moment: AnimationMoment): Promise<MomentContrast>;
  /** Where the 3D models are, and what they cover. */
  modelsAt(moment: AnimationMoment): Promise<MomentModels>;
}
