/**
 * The files that a drawing depends on, as the side that reads them sums them up.
 *
 * Drawing never touches a file. It is given one record for each picture, sound, movie, model and font that the slides
 * and their theme use: whether it can be shown, what it is, and how to tell later that it is still the same. All
 * records of one drawing, with the state of the theme they were read for, are its dependencies.
 */
import type { ResourceKind, ResourceReference } from '../base/names/resource-keys.ts';
import type { ModelRig } from '../media/models/model-rig.ts';
import type { PictureSize } from '../media/pictures/types.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { SlideScene } from '../scene/types.ts';
import type { SelectedMaster, SelectedTheme } from '../themes/discovered.ts';

/** Where a file is used. */
export type ResourceOccurrence =
  | { readonly source: 'scene'; readonly slideId: string; readonly objectId?: string; readonly property: string }
  | { readonly source: 'presentation'; readonly property: 'soundtrack.files'; readonly fileIndex: number }
  | {
      readonly source: 'font';
      readonly role: string;
      readonly family: string;
      readonly fileIndex: number;
      readonly file: string;
    };

/** A file that must be looked at, with everything that uses it. Its key is the `preparedResourceKey`. */
export interface PendingResource {
  readonly key: string;
  readonly kind: ResourceKind;
  readonly reference: ResourceReference;
  readonly occurrences: readonly ResourceOccurrence[];
}

/** What stands at a path where a file was expected. */
export type InvalidEntryReason =
  | 'icloud-placeholder'
  | 'missing-parent-changed'
  | 'unread'
  | 'symlink'
  | 'non-directory-component'
  | 'directory'
  | 'special-file';

export type ResourceReason =
  | InvalidEntryReason
  | 'invalid-reference'
  | 'missing'
  | 'invalid-image'
  | 'unsupported-image'
  | 'unsupported-video'
  | 'unsupported-audio'
  | 'unsupported-model'
  | 'font-refused'
  | 'font-too-large'
  | 'unreadable-resource';

/** How a record is checked again without reading the file. Fingerprints and revisions are compared for equality only. */
export type ResourceVerification =
  | { readonly state: 'invalid-reference' }
  | { readonly state: 'missing'; readonly nearestExistingParent: string; readonly parentFingerprint: string }
  /** Something else than a file stands there. */
  | { readonly state: 'entry'; readonly revision: string }
  /** The file was read. `listed` is its path as the disk spells it, where that differs. */
  | { readonly state: 'file'; readonly fingerprint: string; readonly listed?: string }
  /** The file is there but couldn't be read. */
  | { readonly state: 'file-entry'; readonly fingerprint: string; readonly mode: number };

export interface ResourceFontFace {
  readonly family: string;
  readonly weight: string;
  readonly style: string;
}

export interface ResourceRecord extends PendingResource {
  readonly status: 'available' | 'missing' | 'invalid';
  /** Present unless the file is available. */
  readonly reason?: ResourceReason;
  /** Tells the author why, where there is something to tell. */
  readonly refusal?: AuthorMessage;
  readonly absolutePath?: string;
  readonly mime?: string;
  readonly fingerprint?: string;
  readonly byteLength?: number;
  readonly verification: ResourceVerification;
  /** Changes whenever a drawing could: a digest of what the record says of the file, without what it carries of it. */
  readonly revision: string;

  // Pictures
  readonly size?: PictureSize;
  /** Present unless the picture is upright. */
  readonly orientation?: number;
  /** An SVG picture whose markup has layers. */
  readonly layered?: true;
  /** Of a picture that moves, its still; of a theme's font, the font. */
  readonly dataUrl?: string;
  readonly stillHash?: string;

  // Models and fonts
  readonly sha256?: string;
  /** What posing needs to know of a model. */
  readonly rig?: ModelRig;
  readonly opticalSize?: { readonly min: number; readonly max: number };
  /** Empty for everything but an admitted font. */
  readonly fontFaces: readonly ResourceFontFace[];

  // What stands there instead
  readonly nearestExistingParent?: string;
  readonly nearestExistingParentFingerprint?: string;
  readonly invalidEntryPath?: string;
}

/** The theme's state when the records were read: what discovering it again must find unchanged. */
export interface DiscoveryVerification {
  readonly themeKey: string;
  readonly masterPath: string;
  readonly themeRoot: string;
  readonly sourceRevision: string;
  readonly discoveryRevision: string;
  readonly workspaceRevision: string;
  /** Sorted. */
  readonly dependencyPaths: readonly string[];
}

/** Everything outside the presentation's own texts that one drawing depends on. Never changed once it is made. */
export interface RenderDependencies {
  readonly presentationRoot: string;
  readonly themeWorkspaceRoot: string;
  readonly themeRoot: string;
  readonly bundledFontsRoot: string | null;
  readonly textModelsRoot: string | null;
  /** Sorted by key. */
  readonly records: readonly ResourceRecord[];
  /** The paths whose change could change the drawing. Sorted. */
  readonly dependencyPaths: readonly string[];
  readonly discoveryVerification: DiscoveryVerification;
  readonly dependencyRevision: string;
  readonly fontRevision: string;
  /** Some of the files were taken from earlier dependencies unseen: these are used once and never built upon. */
  readonly held?: true;
}

export type RenderDependenciesErrorCode = 'invalid-root' | 'stale-discovery' | 'unstable-resource';

/** The files can't be summed up: a folder isn't what it must be, or something changed under the reading. */
export class RenderDependenciesError extends Error {
  readonly code: RenderDependenciesErrorCode;
  readonly path: string | undefined;

  constructor(code: RenderDependenciesErrorCode, message: string, path?: string, options?: ErrorOptions) {
    super(message, options);
    this.name = 'RenderDependenciesError';
    this.code = code;
    this.path = path;
  }
}

/** The disk no longer holds what the dependencies say. */
export class DependencyStaleError extends Error {
  /** The file that changed; absent when it was the theme. */
  readonly record: ResourceRecord | undefined;

  constructor(message: string, record?: ResourceRecord) {
    super(message);
    this.name = 'DependencyStaleError';
    this.record = record;
  }
}

// What reads the files

/**
 * Everything that the join of a presentation needs from the disk. Storage gives the real one; a test can give one that
 * lives in memory.
 */
export interface RenderFiles {
  absoluteRoot(folder: string): string;
  /** Fails with a `ThemeDiscoveryError`. */
  discoverTheme(presentationRoot: string, themeKey: string): Promise<DiscoveredThemeMaster>;
  newReads(): DependencyReads;

  /** The records of the theme's fonts. They come first, since the sizes of texts depend on them. */
  admitFontRecords(
    fonts: Pick<DependencyInput, 'selectedMaster' | 'bundledFontsRoot'>,
    options: DependencyReadOptions,
    previous?: RenderDependencies,
    choice?: FontAdmission,
  ): Promise<readonly ResourceRecord[]>;
  /** Reads what the slides show, and reports it, while the fonts are still being admitted. */
  readRenderDependenciesAheadOfFonts(input: DependencyInput, options: DependencyReadOptions): Promise<void>;
  /** The previous dependencies with the new uses; nothing when they must be read anew. */
  reuseRenderDependencies(
    input: DependencyInput,
    previous: RenderDependencies,
    choice?: { readonly verify?: boolean },
  ): Promise<RenderDependencies | undefined>;
  /** Fails with a `RenderDependenciesError`. Problems of single files are records. */
  buildRenderDependencies(input: DependencyInput, options: DependencyReadOptions): Promise<RenderDependencies>;

  /** Fails with a `DependencyStaleError` when the disk no longer holds what the dependencies say. */
  verifyRenderDependencies(dependencies: RenderDependencies): Promise<void>;
  /** The same for the themes alone: the sentence is the error's. */
  recheckThemeWorkspace(themeWorkspaceRoot: string, revision: string, sentence: string): Promise<void>;
}

export interface DiscoveredThemeMaster {
  readonly selected: SelectedMaster;
  readonly snapshot: SelectedTheme;
}

export interface SlideFiles {
  readonly slideId: string;
  readonly scene: Pick<SlideScene, 'background' | 'nodes'>;
}

export interface DependencyInput {
  readonly presentationRoot: string;
  readonly selectedMaster: SelectedMaster;
  readonly slides: readonly SlideFiles[];
  readonly soundtrack?: readonly ResourceReference[] | undefined;
  readonly bundledFontsRoot?: string | undefined;
  readonly textModelsRoot?: string | undefined;
  /** What stands for a file of the presentation, by its path. */
  readonly aliases?: ReadonlyMap<string, ResourceReference> | undefined;
  readonly previous?: RenderDependencies | undefined;
  /** The files of slides with lower numbers are read first. */
  readonly rank?: ((slideId: string) => number) | undefined;
  /** Whose files aren't looked at again: their records are the previous ones. */
  readonly held?: HeldRoots | undefined;
  /** As `admitFontRecords` gave them. */
  readonly fontRecords?: readonly ResourceRecord[] | undefined;
}

export interface HeldRoots {
  readonly presentation?: boolean;
  readonly theme?: boolean;
}

export interface FontAdmission {
  /** Looks whether the previous fonts are still the same. True unless told otherwise. */
  readonly verify?: boolean;
  readonly held?: boolean;
}

export interface DependencyReadOptions {
  readonly reads?: DependencyReads | undefined;
  readonly signal?: AbortSignal | undefined;
  /** Called at the start, and with each record once it is read. */
  readonly onSettled?: ((record: ResourceRecord | null, stateOf: () => DependencyState) => void) | undefined;
}

/** How far a reading has come. */
export interface DependencyState {
  readonly dependencies: RenderDependencies;
  /** The keys of records from earlier that haven't been looked at again. */
  readonly checking: ReadonlySet<string>;
}

/** Record reads that several joins share: none is done twice at once, and the most wanted ones come first. */
export interface DependencyReads {
  /** What was read last under the key, if it is still kept. */
  kept(readKey: string): ResourceRecord | undefined;
  read(readKey: string, wish: ReadWish, work: RecordWork): Promise<ResourceRecord>;
}

export interface ReadWish {
  /** Lower numbers come first. */
  readonly rank: number;
  readonly signal?: AbortSignal | undefined;
}

/** Makes a record. Whatever reads in the file itself waits for its turn. */
export type RecordWork = (kept: ResourceRecord | undefined, turn: ReadTurn) => Promise<ResourceRecord>;
export type ReadTurn = <Result>(read: () => Promise<Result>) => Promise<Result>;
