/**
 * Which files a drawing depends on, and the one record of all of them, which tells by its revisions whether anything
 * changed. Reading the files themselves is somebody else's work: see `RenderFiles`.
 */
import { BoundedCache } from '../base/caches/bounded-cache.ts';
import { Carried, Memo } from '../base/caches/carried.ts';
import { KeptList } from '../base/caches/kept-list.ts';
import { appendTo, compareText } from '../base/data/lists.ts';
import { namedRecord, sameData } from '../base/data/plain-data.ts';
import { domainHash } from '../base/digests.ts';
import {
  preparedResourceKey,
  renderFileReference,
  type ResourceKind,
  type ResourceReference,
} from '../base/names/resource-keys.ts';
import { sceneResources, type SceneResourceUse } from '../scene/scene-resources.ts';
import type { SelectedMaster } from '../themes/discovered.ts';
import { shippedFamily } from '../themes/fonts.ts';
import type { FontRole, ThemeMaster } from '../themes/records.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import type {
  DependencyInput,
  PendingResource,
  RenderDependencies,
  ResourceOccurrence,
  ResourceRecord,
  SlideFiles,
} from './files.ts';

// ——— What is used

export type SceneFile = SceneResourceUse & { readonly occurrence: ResourceOccurrence };

const filesOfScenes = new Memo<SlideFiles['scene'], readonly SceneFile[]>();

function sceneFiles({ slideId, scene }: SlideFiles): readonly SceneFile[] {
  // The slide id goes in beside the scene because the occurrences carry it: one scene under two
  // slide ids needs two lists.
  return filesOfScenes.get<[string]>(scene, () => namedFiles(slideId, scene), slideId);
}

function namedFiles(slideId: string, scene: SlideFiles['scene']): SceneFile[] {
  return sceneResources(scene).map((use) => {
    const { property, objectId } = use;
    return { ...use, occurrence: { source: 'scene', slideId, ...(objectId !== undefined && { objectId }), property } };
  });
}

type FileUses = Pick<DependencyInput, 'slides' | 'soundtrack' | 'aliases'>;

/**
 * What was gathered last for one master and one number of slides, kept with the inputs that decide
 * whether it still holds.
 */
interface KnownPending {
  /** Of the slides that show any. */
  readonly files: KeptList<SlideFiles, readonly SceneFile[] | undefined>;
  /**
   * The aliases, the soundtrack, then the file lists in the order of the slides. The fonts needn't
   * be here, since the master is itself the key under which this is kept.
   */
  readonly used: readonly unknown[];
  readonly pending: readonly PendingResource[];
}

/**
 * A slide without files gives undefined, which drops out of `used`: exchanging it for another
 * slide without files leaves the gathered list valid.
 */
function filesShown(slide: SlideFiles): readonly SceneFile[] | undefined {
  const files = sceneFiles(slide);
  return files.length > 0 ? files : undefined;
}

/** By how many slides were asked for: one that is drawn ahead of all others, and these. */
const lastPending = new Carried<Pick<ThemeMaster, 'fonts'>, BoundedCache<number, KnownPending>>();

/** Every file with all its uses, by key. Few edits change any of them. */
export function pendingResources(
  master: Pick<ThemeMaster, 'fonts'>,
  uses: FileUses = { slides: [] },
): readonly PendingResource[] {
  const { slides, soundtrack = [], aliases } = uses;
  let known = lastPending.get(master);
  if (!known) lastPending.set(master, (known = new BoundedCache(4)));
  // Looked up by the number of slides, so that a call for 1 slide and one for 40 don't overwrite
  // each other's entry.
  const last = known.peek(slides.length);
  const files = last?.files ?? new KeptList();
  // The kept list goes on from the last call even when the result must be gathered anew. An absent
  // soundtrack counts as an empty one.
  const used = [aliases, soundtrack, ...files.of(slides, filesShown).filter((each) => each !== undefined)];
  if (last && sameData(last.used, used)) return last.pending;
  return known.set(slides.length, { files, used, pending: gatheredResources(master, uses) }).pending;
}

/**
 * Two maps share their keys: one holds what to read, the other who uses it. A picture shown on two
 * slides becomes one entry with two occurrences.
 */
function gatheredResources(
  master: Pick<ThemeMaster, 'fonts'>,
  { slides, soundtrack = [], aliases }: FileUses,
): PendingResource[] {
  const references = new Map<string, { readonly kind: ResourceKind; readonly reference: ResourceReference }>();
  const occurrences = new Map<string, ResourceOccurrence[]>();
  const add = (named: ResourceReference, kind: ResourceKind, occurrence: ResourceOccurrence) => {
    // The key is made from the name in the presentation, before any alias is applied, so a file
    // keeps its key when something else stands for it.
    const key = preparedResourceKey(named, kind);
    // Only files of the presentation can be replaced: a theme or bundled file with the same path
    // keeps its own reference.
    const alias = named.scope === 'presentation' ? aliases?.get(named.path) : undefined;
    // The first use settles the reference; later uses of the key only add an occurrence.
    if (!references.has(key)) references.set(key, { kind, reference: alias ?? named });
    appendTo(occurrences, key, occurrence);
  };

  for (const [fileIndex, reference] of soundtrack.entries()) {
    add(reference, 'audio', { source: 'presentation', property: 'soundtrack.files', fileIndex });
  }
  for (const slide of slides) {
    for (const { reference, kind, occurrence } of sceneFiles(slide)) add(reference, kind, occurrence);
  }
  for (const { reference, occurrence } of masterFontFiles(master)) add(reference, 'font', occurrence);
  // Sorted by key, so that the order in which slides name their files doesn't show in the list.
  return [...references]
    .sort(([a], [b]) => compareText(a, b))
    .map(([key, file]) => ({ key, ...file, occurrences: inOrder(occurrences.get(key)!) }));
}

/**
 * Orders the uses by their JSON text, written once for each before sorting. The order in which an
 * occurrence's properties are set therefore counts too, and slides come by the text of their ids,
 * not by their place in the deck.
 */
function inOrder(occurrences: readonly ResourceOccurrence[]): ResourceOccurrence[] {
  if (occurrences.length === 1) return [...occurrences];
  return occurrences
    .map((occurrence) => [JSON.stringify(occurrence), occurrence] as const)
    .sort(([a], [b]) => compareText(a, b))
    .map(([, occurrence]) => occurrence);
}

interface FontFileUse {
  readonly reference: ResourceReference;
  readonly occurrence: Extract<ResourceOccurrence, { readonly source: 'font' }>;
}

/** The theme's own font files, and those of the families that it takes from the application. */
function masterFontFiles({ fonts }: Pick<ThemeMaster, 'fonts'>): FontFileUse[] {
  // Goes by role, not by family: a file that serves two roles is one resource with an occurrence
  // for each.
  return RENDER_FONT_ROLES.flatMap((role) => {
    const { family } = fonts[role];
    return fontFiles(fonts[role]).map((reference, fileIndex) => ({
      reference,
      occurrence: { source: 'font', role, family, fileIndex, file: reference.path },
    }));
  });
}

/**
 * The theme's own files win, and the shipped family is looked up only when the theme lists none. A
 * family that isn't shipped either gives an empty list, so nothing is asked for.
 */
export function fontFiles({ family, files }: FontRole): readonly ResourceReference[] {
  if (files.length > 0) return files.map((file) => renderFileReference('theme', file));
  return (shippedFamily(family)?.files ?? []).map((file) => renderFileReference('bundled', file));
}

// ——— The dependencies as one record

type DependencyRoots = Pick<
  RenderDependencies,
  'presentationRoot' | 'themeWorkspaceRoot' | 'themeRoot' | 'bundledFontsRoot' | 'textModelsRoot' | 'held'
>;

/**
 * Sorts the records before anything is derived from them, so the same records in another order
 * give the same paths and revisions. The caller's arrays stay as they are, since `toSorted`
 * copies.
 */
export function renderDependencies(
  roots: DependencyRoots,
  selectedMaster: SelectedMaster,
  records: readonly ResourceRecord[],
): RenderDependencies {
  const { presentationRoot, themeWorkspaceRoot, themeRoot, bundledFontsRoot, textModelsRoot, held } = roots;
  const { master, themeKey, path, sourceRevision, discoveryRevision, workspaceRevision } = selectedMaster;
  const sorted = records.toSorted((a, b) => compareText(a.key, b.key));
  // Kept apart from the paths of the records: the verification of the theme lists these alone,
  // while `dependencyPaths` of the whole joins both.
  const themePaths = selectedMaster.dependencyPaths.toSorted(compareText);
  // The path of an invalid entry is included too, since a change there can make the file usable.
  // Either path may be absent, and the set below drops repeated ones.
  const filePaths = sorted.flatMap(({ absolutePath, invalidEntryPath }) => [absolutePath, invalidEntryPath]);
  const paths = new Set([...themePaths, ...filePaths.filter((each) => each !== undefined)]);
  // Fonts get a revision of their own, which stays the same when only a picture changes, for
  // example.
  const fonts = sorted.filter(({ kind }) => kind === 'font');
  return {
    presentationRoot,
    themeWorkspaceRoot,
    themeRoot,
    bundledFontsRoot,
    textModelsRoot,
    records: sorted,
    dependencyPaths: [...paths].sort(compareText),
    discoveryVerification: {
      themeKey,
      masterPath: path,
      themeRoot: selectedMaster.themeRoot,
      sourceRevision,
      discoveryRevision,
      workspaceRevision,
      dependencyPaths: themePaths,
    },
    dependencyRevision: domainHash('velmora-composite-render-dependencies-v1', [
      discoveryRevision,
      sourceRevision,
      summaryOf(sorted),
    ]),
    fontRevision: domainHash('velmora-composite-font-dependencies-v1', [
      JSON.stringify(RENDER_FONT_ROLES.map((role) => master.fonts[role])),
      summaryOf(fonts),
    ]),
    ...(held && { held }),
  };
}

/**
 * Takes only key and revision. Using the same picture in one more place changes its occurrences,
 * but not this summary.
 */
function summaryOf(records: readonly ResourceRecord[]): string {
  return JSON.stringify(records.map(({ key, revision }) => [key, revision]));
}

// ——— Fonts

/** The digests of the font files, by the keys of their records: with other ones, texts have other sizes. */
export type FontDigests = Readonly<Record<string, { readonly sha256: string }>>;

export function snapshotFontDigests(records: readonly ResourceRecord[]): FontDigests {
  return namedRecord(
    records.flatMap(({ key, kind, sha256 }): [string, { readonly sha256: string }][] => {
      // A font without a digest is left out, so its key is absent from the result.
      return kind === 'font' && sha256 !== undefined ? [[key, { sha256 }]] : [];
    }),
  );
}

/** Whether the dependencies have a record of each font that the master needs, so that admitting them is quick. */
export function readEveryFont(
  { master, themeRoot }: SelectedMaster,
  previous: RenderDependencies | undefined,
): previous is RenderDependencies {
  // Also false when there are no previous dependencies, as undefined never equals the root.
  if (previous?.themeRoot !== themeRoot) return false;
  const known = new Set(previous.records.map(({ key }) => key));
  // Without uses, only the master's font files are pending. What counts is that a record exists,
  // whatever its status: a font recorded as missing passes as well.
  return pendingResources(master).every(({ key }) => known.has(key));
}
