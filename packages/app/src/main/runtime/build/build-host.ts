/** What a presentation is drawn from, and what drawing it needs around it. */
import type { DiscoveredThemeMaster, RenderDependencies } from '@velmora/core/render/files';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import type { ReadPair } from '@velmora/core/render/resolved-pair';
import type { LetterModels } from '../../ai/text-models/letter-models.ts';
import type { HeldWords } from '../../../shared/contracts/runtime.ts';
import type { RenderState } from '../../../shared/contracts/runtime-snapshot.ts';
import type { MeasuredTextSizes } from '../text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../text-sizes/measuring-page.ts';

/** What there is to draw. */
export interface BuildInput {
  readonly pair: ReadPair;
  readonly revision: string;
  /** Null for a saved version. */
  readonly ordinal: number | null;
  readonly themeRevision: string;
  /** None when the theme can't be read. */
  readonly theme: DiscoveredThemeMaster | undefined;
  /** Files of it are on their way, and nothing is drawn until they are here. */
  readonly isThemeAwaited?: boolean;
  readonly masterStamp: number | null;
}

export interface BuildPipelineHost {
  readonly input: () => BuildInput;
  /** The slide that the author sees. */
  readonly activeSlideId: () => string | null;
  readonly publish: (render: RenderState) => void;
  /** Told of the files that the slides show, once these have been read. */
  readonly filesRead?: (dependencies: RenderDependencies) => void;
  /** Reads the theme's files again, which changed while they were drawn. */
  readonly refreshTheme: () => Promise<unknown>;
  /** False while the presentation's folder is gone: edits are drawn with its files as they were read last. */
  readonly folderStands: () => Promise<boolean>;
  /** How long files that the slides name may still be on their way, in milliseconds. */
  readonly filesArriveWithin?: () => Promise<number>;
  readonly report: (error: unknown) => void;
  readonly addressing: FileAddressing;
  readonly textSizes: MeasuredTextSizes;
  /** Words that are being typed, in the size that their window shows. */
  readonly heldWords?: () => HeldWords | undefined;
  /** Sizes that its drawings have no use for are forgotten. What is shown only for a while must leave them alone. */
  readonly forgetsTextSizes?: boolean;
  readonly measuring: Pick<MeasuringPage, 'measure'> | undefined;
  /** Makes the letters of 3D texts, which are flat until then. */
  readonly letterModels?: Pick<LetterModels, 'folder' | 'has' | 'shown' | 'make'> | undefined;
  readonly tell?: (sentence: string) => void;
  readonly bundledFontsRoot: string;
}
