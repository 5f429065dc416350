/**
 * What a window knows of the presentation that it shows. The host sends it anew after every change, as the difference
 * to what the window holds already (`shared/publication`). Nothing in it is ever changed in place.
 */
import type { HeldRoots } from '@velmora/core/render/files';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { Issue } from '@velmora/core/issues/issue';
import type { MarkupIssue, MarkupPart } from '@velmora/core/markup/types';
import type { SlideTextSizes } from '@velmora/core/scene/measure/measured-slide';
import type { LayoutRecord, ThemeMaster } from '@velmora/core/themes/records';
import type { MasterView } from '@velmora/core/themes/views';

export interface RuntimeSnapshot {
  readonly sessionId: string;
  /** The number of this publication. It only grows within a session. */
  readonly sequence: number;
  readonly shown: ShownContent;
  readonly document: DocumentSnapshot;
  /** Which drawing of the presentation `render` belongs to. */
  readonly drawing: number;
  readonly render: RenderState;
  /** Null while the presentation has no theme that can be read. */
  readonly master: MasterSnapshot | null;
  /** The theme's layouts in the order in which authors choose them. */
  readonly layouts: readonly LayoutEntry[];
  readonly themeEditable: boolean;
  /** Present while the pages of the theme are shown: `document` holds these instead of the slides. */
  readonly editedTheme?: EditedThemeSnapshot;
  readonly history: HistoryState;
}

/** Another key means that the window shows something else. */
export interface ShownContent {
  readonly kind: 'presentation' | 'version' | 'theme';
  readonly key: string;
  /** Of the saved version. */
  readonly number?: number;
}

// The document

export interface DocumentSnapshot {
  readonly sessionId: string;
  /** Another one for each ordinal. Compared for equality only. */
  readonly revision: string;
  /** How often the document has changed. */
  readonly ordinal: number;
  /** The revision of its theme. */
  readonly theme: string;
  readonly name: string;
  /** The path of its folder. */
  readonly root: string;
  /** What the folder is called by whoever follows it. */
  readonly folder: string;
  readonly renamable?: true;
  /** The saved version that is shown. */
  readonly version?: string;
  readonly versions?: readonly VersionRow[];
  readonly persistence: PersistenceState;
  readonly history: HistoryState;
  readonly selection: CompositeSelection;
  readonly presentation: ResolvedPresentation;
  /** How the author spelled text blocks, by slide and object, where that isn't how we would. */
  readonly spellings?: Readonly<Record<string, Readonly<Record<string, string>>>>;
  readonly issues: readonly Issue[];
}

export interface VersionRow {
  readonly id: string;
  /** Missing when the version's record can't be read. */
  readonly number?: number;
  readonly created: string;
  readonly name?: string;
  readonly unreadable?: true;
  /** The presentation's folder takes no files, so it can't take this version's words either. */
  readonly elsewhere?: true;
}

export interface PersistenceState {
  /** `saving` while a write is under way; `failed` when the last one failed; `stalled` until the files are sound. */
  readonly status: 'saved' | 'dirty' | 'saving' | 'failed' | 'stalled';
  /** Something here isn't on disk. */
  readonly localChanges: boolean;
  /** Why it isn't saved, for the author. */
  readonly message?: string;
  /** What the author can do about it. */
  readonly advice?: string;
  readonly saveError?: string;
  readonly issues?: readonly Issue[];
  readonly folderMissing?: true;
}

export interface HistoryState {
  readonly canUndo: boolean;
  readonly canRedo: boolean;
  /** What the step is called. */
  readonly undoName?: string;
  readonly redoName?: string;
  /** The step changes the theme or the size of the slides. */
  readonly undoesTheme?: true;
  readonly redoesTheme?: true;
  /** When the newest step was made, compared with that of other histories. */
  readonly undoStamp?: number;
  /** When the newest undone step was undone. */
  readonly redoStamp?: number;
  /** The same for whoever has the caret in the words of the selected object, where that is something else. */
  readonly inWords?: HistoryState;
}

// The theme

export interface MasterSnapshot {
  readonly themeKey: string;
  readonly themeRoot: string;
  readonly revision: string;
  /** Grows with every change of the theme's files. */
  readonly stamp: number;
  readonly document: ThemeMaster;
  /** The colours as the file spells them: some follow one of the brand. */
  readonly written: Pick<MasterView, 'brand' | 'schemes'>;
  /** By key. Only those that can be read. */
  readonly layouts: ReadonlyMap<string, LayoutRecord>;
}

export interface EditedThemeSnapshot {
  /** The master as its file spells it. */
  readonly master: MasterView;
  /** The colour scheme that the master's page shows. */
  readonly previewScheme: string;
}

export interface LayoutEntry {
  readonly key: string;
  readonly name: string;
  /** Why it can't be used, for the author. */
  readonly error?: string;
}

// What is drawn

export type RenderState = ReadyRender | PendingRender | RefusedRender;

/** What is drawn, and of which document, theme and files. */
export interface DrawnSurface {
  /** Null while a saved version is shown. */
  readonly ordinal: number | null;
  readonly masterRevision: string | null;
  readonly masterStamp: number | null;
  readonly themeRevision: string;
  readonly master: ThemeMaster;
  readonly projection: Projection;
}

export interface ReadyRender extends DrawnSurface {
  readonly status: 'ready';
  /** The revision of the document that is drawn. */
  readonly revision: string;
  readonly drawing: number;
  readonly dependencyRevision: string;
  /** The files of the presentation, for the media list. */
  readonly media?: PlainRecord;
  readonly held?: HeldRoots;
}

/** Another drawing is being made. What is finished of it comes ahead. */
export interface PendingRender {
  readonly status: 'pending';
  readonly revision: string;
  readonly drawing: number;
  readonly early?: DrawnSurface;
}

export interface RefusedRender {
  readonly status: 'refused';
  readonly revision: string;
  readonly drawing: number;
  readonly issues: readonly Issue[];
  readonly themeRevision: string;
}

export interface Projection {
  readonly slides: readonly ProjectionSlide[];
  readonly issues: readonly Issue[];
  /** False when a slide would go out that isn't the author's. */
  readonly staticExportAllowed: boolean;
  readonly fonts: readonly PageFontFace[];
  /** Changes with the fonts. */
  readonly fontRevision: string;
}

/** One slide as it is shown. */
export interface ProjectionSlide {
  readonly slideId: string;
  readonly sceneRevision: string;
  /** The start tag of its section, and what stands in it. */
  readonly open: string;
  readonly parts: readonly MarkupPart[];
  readonly issues: readonly MarkupIssue[];
  /** Draws the slide at any moment, in the page itself. Absent for a slide that can't be animated or edited. */
  readonly animationScene?: AnimationScene;
  /** What was measured of its texts and tables, by object. They are drawn in this size. */
  readonly textSizes?: SlideTextSizes;
  /** By object, the signatures of those whose size isn't known yet. A window that shows them tells it. */
  readonly unmeasured?: Readonly<Record<string, string>>;
  /** Files of it are still being read. */
  readonly arriving?: true;
  /** Files of it are looked at again. */
  readonly checking?: true;
}
