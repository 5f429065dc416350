/** What an applier is given, and what it gives back. */
import type { ArrivedOperation, OperationType } from '@velmora/core/edits/operations';
import {
  emptyPresentationIdEffects,
  type PresentationIdEffects,
  type SelectionUpdater,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import type { ReparentingContext } from '@velmora/core/edits/space-parents';
import type { HeldNames } from '@velmora/core/scene/resolution-types';
import type { TextSizesBySlide } from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedTheme, ThemeMaster } from '@velmora/core/themes/records';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import type { OperationStaging } from './staging.ts';

/** What holds while an operation runs, beside the document. */
export interface OperationContext {
  /** Who edits: the id of a session, or one of `ORIGINS`. */
  readonly origin: unknown;
  readonly theme: ResolvedTheme;
  /** What pages measured of texts and tables, by slide and object. */
  readonly textSizes?: TextSizesBySlide;
  /** The text blocks that authors are just emptying, by slide. */
  readonly heldWords?: ReadonlyMap<string, HeldNames>;
  /** Where a page of a theme is edited: the scheme that it shows. */
  readonly themePage?: { readonly scheme?: string; readonly format?: string };
  /** The theme that a pending change of theme leads to. */
  readonly landing?: {
    readonly master: ThemeMaster;
    readonly theme: ResolvedTheme;
    /** Layouts of the slides that go by another key there. */
    readonly layoutKeys?: ReadonlyMap<string, string>;
  };
  /** The nodes and Actions in the file of a model; nothing for one that isn't read. */
  readonly modelRig?: ReparentingContext['modelRig'];
  readonly isArriving?: ReparentingContext['isArriving'];
  /** Ids that no new object may get, since objects have them that build on this page. */
  readonly takenObjectIds?: ReadonlySet<string>;
}

export interface OperationRun {
  readonly handles: SharedDocumentHandles;
  readonly context: OperationContext;
  readonly staged: OperationStaging;
}

/** What an applier planned. Its writes stand in the staging record. */
export interface PreparedOperation {
  readonly ids?: PresentationIdEffects;
  readonly skipped?: readonly SkippedItem[];
  readonly selection?: SelectionUpdater;
}

export interface AppliedOperation {
  readonly ids: PresentationIdEffects;
  readonly skipped: readonly SkippedItem[];
  readonly selection: SelectionUpdater;
}

/**
 * Plans an operation of one type. It refuses by throwing, and throws `PresentationNoChangeError` when there is nothing
 * to do. It never writes into the document.
 */
export type Applier<Type extends OperationType> = (
  operation: ArrivedOperation<Type>,
  run: OperationRun,
) => PreparedOperation;

export type Appliers = { readonly [Type in OperationType]?: Applier<Type> };

/** The ids that an operation made or removed; lists that it doesn't give are empty. */
export function idEffects(given: {
  readonly [Group in keyof PresentationIdEffects]?: {
    readonly [List in keyof PresentationIdEffects[Group]]?: Readonly<PresentationIdEffects[Group][List]>;
  };
}): PresentationIdEffects {
  const effects = emptyPresentationIdEffects() as unknown as Record<string, Record<string, unknown[]>>;
  for (const [group, lists] of Object.entries(given)) {
    for (const [name, items] of Object.entries(lists as Record<string, readonly unknown[]>))
      effects[group]![name] = [...items];
  }
  return effects as unknown as PresentationIdEffects;
}
