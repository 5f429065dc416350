/**
 * One step of an edited theme. It changes a page, and the layouts that stand on it; and it is made as a whole, or not at all
 * when the theme's files wouldn't be sound after it. The slides follow.
 */
import {
  emptyPresentationIdEffects,
  PresentationNoChangeError,
  type SelectionUpdater,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import { onlySlide } from '@velmora/core/edits/selection';
import { type ThemeFiles, themeFilesCheck } from '@velmora/core/edits/themes/file-checks';
import type { ThemeTarget } from '@velmora/core/edits/themes/operations';
import { placeholderId } from '@velmora/core/edits/themes/placeholder-ids';
import { objectReplacements, type Replacement } from '@velmora/core/edits/themes/replacements';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authorMessageOf, coded } from '@velmora/core/messages/author-message';
import { renamedSlide } from '@velmora/core/messages/format-message';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { withTextSizes } from '@velmora/core/scene/measure/measured-slide';
import { themeOfPage } from '@velmora/core/scene/theme-pages';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import type { ThemeSetting } from '../../../shared/contracts/theme-editing.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { operationStepName } from '../../../shared/history-step-names.ts';
import type { DocumentCore } from '../../documents/document-core.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { ThemeTurn } from '../../documents/theme-workspace.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { carriedReplacements, type ReplacedObjects } from '../../edits/relayout/replaced-objects.ts';
import { planOperation } from '../../edits/run-operation.ts';
import { replaceThemePage, type ThemeFilePage } from '../../edits/theme-document.ts';
import type { Recorded, SessionHistory, StepRequest } from '../../history/session-history.ts';
import type { EditOutcome, EditRequest } from '../../runtime/editing-session/session.ts';
import { carryMaster, refuseLostChanges } from './carry.ts';
import type { EditedFiles } from './edited-files.ts';
import { pageOfOperation, type PageWrite, readableLayout, writeSettings } from './page-edits.ts';
import { layoutPage, MASTER_PAGE, masterPage } from './session-files.ts';
import type { ShownPages } from './shown-pages.ts';
import { settingStepName } from './step-names.ts';

/** Pages as they are to be from now on. Those that stay as they are aren't among them. */
export interface PageRecords {
  /**
   * The master's record without the order of layouts, which rewriting leaves as it is.
   */
  readonly master?: MasterRecord;
  readonly layouts?: readonly LayoutRecord[];
}

/**
 * The name may be left out and is then made from the first setting, so there has to be at least
 * one.
 */
export interface ThemeSettingsRequest extends Omit<StepRequest, 'name' | 'files' | 'outline'> {
  readonly target: ThemeTarget;
  readonly settings: readonly ThemeSetting[];
  readonly stepName?: string | undefined;
}

/**
 * Two documents are at work here: handles and core belong to the theme's pages, while host is the
 * presentation whose slides use the theme.
 */
export interface PageStepsOptions {
  readonly host: DocumentHost;
  readonly handles: SharedDocumentHandles;
  readonly core: DocumentCore;
  readonly files: EditedFiles;
  readonly history: SessionHistory;
  readonly shown: ShownPages;
  readonly origin: string;
  /** What was measured of the pages when they were drawn last. */
  readonly textSizes: () => NonNullable<OperationContext['textSizes']>;
}

/**
 * What a step hands back: the outcome for whoever asked, the turn by which the slides follow, and
 * how the selection is to change.
 */
export interface MadeStep {
  readonly outcome: EditOutcome;
  /** Absent when nothing was changed. */
  readonly turn?: ThemeTurn | undefined;
  readonly selection?: SelectionUpdater | undefined;
}

type PlaceholderInsertion = Extract<ThemeSetting, { readonly type: 'insertPlaceholder' }>;
type Applied = Extract<EditOutcome, { readonly status: 'applied' }>;

/**
 * What the work of a step reports. Ids and skipped items go into the outcome, and replaced goes
 * into the turn, so that slides can follow objects that have got other ids.
 */
interface Written extends Partial<Pick<Applied, 'ids' | 'skipped'>> {
  readonly selection?: SelectionUpdater;
  readonly replaced?: ReplacedObjects;
}

/**
 * Edits of objects and settings both end in #step, which plans, records, checks the theme's files
 * and takes the step back if they don't pass. Rewriting uses the same check without the history
 * and puts the earlier records back itself. Each of these brings the files up to date with
 * follow() before they are checked.
 */
export class PageSteps {
  readonly #options: PageStepsOptions;

  constructor(options: PageStepsOptions) {
    this.#options = options;
  }

  // Objects

  operation(request: EditRequest): MadeStep {
    const page = pageOfOperation(request.operation);
    // A layout that is missing or can't be read is refused before planning. This stands outside
    // the try, so its message isn't reworded with the page's name.
    if (page !== MASTER_PAGE) readableLayout(this.#options.files.now, page);
    try {
      return this.#operation(page, request);
    } catch (error) {
      // Messages meant for the author are given the name of the page; other errors pass through
      // unchanged.
      const message = authorMessageOf(error);
      throw message ? coded(error as Error, renamedSlide(message, page, this.#nameOf(page))) : error;
    }
  }

  /** What its author calls the page. */
  #nameOf(page: string): string {
    const { parsed, layouts } = this.#options.files.now;
    return (page === MASTER_PAGE ? parsed.record.name : layouts.get(page)?.layout?.name) ?? page;
  }

  #operation(
    page: string,
    { operation, coalesceKey: key, edit, stepName, step, keepsSelection, textSizes }: EditRequest,
  ): MadeStep {
    const { handles, shown } = this.#options;
    // The objects are read before the edit, since both calls of objectReplacements compare with
    // the page as it was.
    const objects = shown.objectsOf(page);
    const replacements = objectReplacements(operation, objects);
    // This comes before the step is begun, so a refusal leaves neither a change nor an entry in
    // the history.
    if (replacements.length > 0) this.#refuseLostChanges(page, replacements);
    const byId = (id: string) => new Map(shown.objectsOf(id).map((object) => [object.id, object]));
    const name = stepName ?? operationStepName(operation, byId, step);
    return this.#step({ name, key, edit }, (files) => {
      const context = this.#contextOf(page, textSizes);
      // Planning happens before the history records anything, and only the returned function
      // writes. A plan that finds nothing to do therefore ends as no change, without a step.
      const planned = planOperation(handles, operation, context);
      return () => {
        const { ids, skipped, selection } = planned.apply();
        const created = ids.objects.created.map(({ id }) => id);
        // Asked again because the ids of created objects are known only once the plan was applied.
        const made = objectReplacements(operation, objects, created);
        // Done within the recorded work, so that the edit of the master and what it changes on the
        // layouts are one step and are undone together.
        if (page === MASTER_PAGE) this.#carryMaster(files, made, context.textSizes);
        const layout = page === MASTER_PAGE ? {} : { layout: page };
        return {
          ids,
          skipped,
          ...(!keepsSelection && { selection }),
          ...(made.length > 0 && { replaced: { ...layout, replacements: made } }),
        };
      };
    });
  }

  #refuseLostChanges(page: string, replacements: readonly Replacement[]): void {
    const { host, handles, files } = this.#options;
    const isMaster = page === MASTER_PAGE;
    // A change of the master reaches slides of every layout, and a change of a layout only the
    // slides that use it. For the master, the layouts' own pages are looked at as well.
    const slides = host.core.document.slides.filter(({ layout }) => isMaster || layout === page);
    const onSlides = { origin: this.#options.origin, theme: host.theme.resolved };
    refuseLostChanges(replacements, {
      files: files.now,
      layouts: { handles, records: isMaster ? this.#layoutPages : [], context: ({ id }) => this.#contextOf(id) },
      slides: { handles: host.handles, records: slides, context: () => onSlides },
    });
  }

  #carryMaster(
    before: ThemeFiles,
    replacements: readonly Replacement[],
    textSizes: OperationContext['textSizes'] = new Map(),
  ): void {
    const { handles, files, origin } = this.#options;
    const pages = this.#layoutPages;
    // Prepared before carryMaster writes to the layouts, and run only after it.
    const carryOver = carriedReplacements(handles, pages, replacements, ({ id }) => this.#contextOf(id));
    // The edit of the master has been applied by now, and follow() gives the master as it is after
    // it. The files in before still hold the earlier one.
    const { master } = files.follow().parsed;
    carryMaster({ handles, files: before, after: master, origin, textSizes });
    carryOver(({ id }) => {
      const layout = before.layouts.get(id)!.layout!;
      // The theme is put together from the new master and the layout as it was before the step, in
      // place of the one that is shown for the page.
      return { ...this.#contextOf(id), theme: themeOfPage({ master, layout }) };
    });
  }

  get #layoutPages(): readonly SlideRecord[] {
    // The theme's document keeps its pages as slides, and the one that isn't the master is a
    // layout.
    return this.#options.core.document.slides.filter(({ id }) => id !== MASTER_PAGE);
  }

  // Settings

  settings({ target, settings, stepName, ...step }: ThemeSettingsRequest): MadeStep {
    const deleted = settings.flatMap((setting) => (setting.type === 'deleteLayouts' ? setting.keys : []));
    // Checked before the step begins, against the slides of the presentation and not the theme's
    // pages.
    if (deleted.length > 0) this.#refuseUsed(deleted);
    const name = stepName ?? settingStepName(settings[0]!);
    const [only] = settings;
    // A new placeholder is an insertion of an object followed by a setting, so it needs a plan
    // like edits of objects do.
    if (only?.type === 'insertPlaceholder') {
      return this.#step({ ...step, name }, () => this.#placeholderInsertion(target, only));
    }
    return this.#step({ ...step, name }, (files) => () => {
      // A page comes back only when layouts were added or removed. The selection then moves to
      // that page, and no object can have been renamed.
      const page = writeSettings(files, target, settings, this.#write);
      if (page !== undefined) return { selection: () => onlySlide(page) };
      const renamed = target.kind === 'layout' ? this.#renamedObject(files, target.key) : undefined;
      if (!renamed || target.kind !== 'layout') return {};
      // Keeps the object selected under its new id. If b became c, a selection of a and b turns
      // into a and c, and the primary object is translated in the same way.
      const now = (id: string): string => (id === renamed.from ? renamed.to : id);
      return {
        replaced: { layout: target.key, renamed },
        selection: ({ objectIds, primaryObjectId: primary, ...selection }) => ({
          ...selection,
          objectIds: objectIds.map(now),
          primaryObjectId: primary && now(primary),
        }),
      };
    });
  }

  /** Slides that use a layout can't lose it. */
  #refuseUsed(keys: readonly string[]): void {
    const gone = new Set(keys);
    // Slides are counted, not layouts: one layout on three slides is refused with the number 3.
    // The wording depends on how many layouts were to go.
    const uses = this.#options.host.core.document.slides.filter(({ layout }) => gone.has(layout)).length;
    const { layoutInUse, layoutsInUse } = text.presentationRuntime.theme;
    if (uses > 0) throw new AuthorError(keys.length === 1 ? layoutInUse(uses, 'delete') : layoutsInUse(uses));
  }

  /** An object that is no placeholder any more has another id. */
  #renamedObject({ layouts }: ThemeFiles, key: string): ReplacedObjects['renamed'] {
    const idsIn = (files: ThemeFiles['layouts']) => Object.keys(files.get(key)?.layout?.scene.objects ?? {});
    const [before, now] = [idsIn(layouts), idsIn(this.#options.files.follow().layouts)];
    // It counts as renamed only if exactly one id went and another came. From a, b to a, c gives b
    // to c; an id that only went or only came gives nothing, and neither do two that went.
    const [from, another] = before.filter((id) => !now.includes(id));
    const to = now.find((id) => !before.includes(id));
    return from === undefined || to === undefined || another !== undefined ? undefined : { from, to };
  }

  /** It looks as its layout says, not as texts that authors draw themselves. */
  #placeholderInsertion(target: ThemeTarget, { kind, object }: PlaceholderInsertion): () => Written {
    if (target.kind !== 'layout') throw new TypeError('A placeholder is added to a layout');
    const { handles, shown, files } = this.#options;
    const { key } = target;
    const context = this.#contextOf(key);
    // The author's default text box is taken out of the master for this plan only, so that its
    // look isn't given to the placeholder. The theme itself isn't changed.
    const { defaultTextBox: _textBox, ...master } = context.theme.master;
    // Besides the ids that slides have of their own, those of all objects shown on this layout are
    // ruled out.
    const taken = new Set([...context.takenObjectIds!, ...shown.objectsOf(key).map((each) => each.id)]);
    const id = placeholderId(kind, taken);
    const operation = { type: 'insertObject', slideId: key, object: { ...object, id } } as const;
    const planned = planOperation(handles, operation, { ...context, theme: { ...context.theme, master } });
    return () => {
      const { ids, selection } = planned.apply();
      // The object has to be inserted first, and follow() has to bring it into the files, because
      // writeSettings starts from the layout record it finds there. Both writes belong to the same
      // recorded work.
      writeSettings(files.follow(), target, [{ type: 'setPlaceholder', objectId: id, placeholder: true }], this.#write);
      return { ids, selection };
    };
  }

  get #write(): PageWrite {
    const { handles, host, origin } = this.#options;
    const pageless = host.theme.resolved.layoutErrors?.keys() ?? [];
    // The ids in use are collected anew at each write, so slides that have changed since are taken
    // into account.
    return { handles, origin, taken: this.#usedIds(), pageless };
  }

  // Steps

  #step(request: StepRequest, plan: (files: ThemeFiles) => () => Written): MadeStep {
    const { core, files, history } = this.#options;
    // The state before the step. The check at the end compares with it.
    const before = files.now;
    let work: () => Written;
    try {
      work = plan(before);
    } catch (error) {
      if (error instanceof PresentationNoChangeError) return unchanged(error.skipped);
      throw error;
    }
    const recorded = history.record(request, work);
    const { ids = emptyPresentationIdEffects(), skipped = [], selection, replaced } = recorded.result;
    // Work that ran but left nothing changed has no turn, so the slides have nothing to follow.
    if (!recorded.change) return unchanged(skipped);
    try {
      // The files are judged after writing, since follow() derives them from the pages. The check
      // therefore can't be moved ahead of the recording.
      const problem = themeFilesCheck(before, files.follow(), this.#usedIds());
      if (problem) throw new AuthorError(problem.reason);
    } catch (error) {
      // The order matters: undo takes the step back, dropping redo keeps it from being made again,
      // and follow() then brings the files back to the pages as they are.
      history.turn('undo');
      history.drop('redo');
      files.follow();
      throw error;
    }
    const { change: historyChange, step } = recorded;
    return {
      outcome: {
        status: 'applied',
        ordinal: core.ordinal,
        ids,
        skipped,
        historyChange,
        ...(step !== undefined && { step }),
      },
      turn: turnOf(recorded, replaced),
      selection,
    };
  }

  /** Writes pages without making a step of it. They stay as they are when the theme wouldn't be sound then. */
  rewrite({ master, layouts = [] }: PageRecords): void {
    const { handles, files } = this.#options;
    const before = files.now;
    const replace = (from: ThemeFilePage, to: ThemeFilePage) =>
      replaceThemePage(handles, from, to, ORIGINS.themeFollowing);
    // Goes through the pages that are to change and leaves it to the given function which way. The
    // same walk serves to write them and to put them back.
    const write = (turn: (from: ThemeFilePage, to: ThemeFilePage) => void) => {
      if (master) turn(masterPage(before), masterPage({ parsed: { record: master, master: before.parsed.master } }));
      for (const layout of layouts) {
        // A layout that has no record now is passed over; rewriting doesn't add pages.
        const old = before.layouts.get(layout.key)?.layout;
        if (old) turn(layoutPage(old, before), layoutPage(layout, before));
      }
    };
    write(replace);
    const problem = themeFilesCheck(before, files.follow());
    if (!problem) return;
    // The same pages with from and to exchanged, which restores the earlier records. The files
    // have to follow once more before the error goes out.
    write((from, to) => replace(to, from));
    files.follow();
    throw new AuthorError(problem.reason);
  }

  #contextOf(page: string, given?: EditRequest['textSizes']): OperationContext {
    const { host, shown, origin, textSizes } = this.#options;
    // There is no theme for a page that isn't shown, and without one nothing can be planned.
    const theme = shown.themeOf(page);
    if (!theme) throw new RangeError(`Unknown page "${page}"`);
    // Sizes that came with the request are combined with those of the last drawing; without any,
    // the latter serve alone.
    const drawn = textSizes();
    return {
      origin,
      theme,
      modelRig: (file) => host.rigs.rig(file),
      isArriving: (file) => host.rigs.isArriving(file),
      themePage: { scheme: shown.schemeOf(page)! },
      takenObjectIds: this.#usedIds(page),
      textSizes: given ? withTextSizes(given, drawn) : drawn,
    };
  }

  /** The ids of objects that slides have of their own, and of those that layouts build on the master. */
  #usedIds(page?: string): ReadonlySet<string> {
    const { slides } = this.#options.host.core.document;
    // Objects that layouts have of their own matter only for the master, whose objects show on the
    // layouts too. Entries that merely override an inherited object carry its id and aren't
    // counted: with own a and overridden b, only a is in use.
    const others: readonly SlideRecord[] = page === MASTER_PAGE ? this.#layoutPages : [];
    return new Set(
      [...slides, ...others].flatMap(({ objects }) =>
        Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : [])),
      ),
    );
  }
}

/** What the slides are to follow. A step that was joined and left nothing is undone. */
export function turnOf({ step, change }: Recorded<unknown>, replaced?: ReplacedObjects): ThemeTurn | undefined {
  // A step that was joined to an earlier one and cancelled it out is reported as removed, so the
  // slides go back. Without a step there is nothing to follow.
  return step === undefined ? undefined : { step, direction: change === 'removed' ? 'undo' : 'redo', replaced };
}

function unchanged(skipped: readonly SkippedItem[]): MadeStep {
  return { outcome: { status: 'no-change', skipped } };
}
