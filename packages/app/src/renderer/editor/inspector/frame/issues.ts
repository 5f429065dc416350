/**
 * What is wrong with what is selected. A problem that one row can mend is told at that row; the others stand above all
 * rows.
 */
import { sameOrderBy } from '@velmora/core/base/data/lists';
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import type { AnyMessage } from '@velmora/core/messages/any-message';
import { ACCESSIBILITY_KINDS } from '@velmora/core/scene/advice/accessibility-findings';
import { messageSentence } from '../../../session/failure-sentences.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';

export interface InspectorIssues {
  /** What keeps the slide, or a part of it, from being shown. */
  readonly errors: readonly string[];
  /** What no row claims. */
  readonly others: readonly string[];
  readonly atRows: ReadonlyMap<RowSubject, string>;
}

/** What a row shows that a problem can be about: a chart has one for each cell. */
export type RowSubject = 'blur' | 'valueLabels' | 'textPath' | 'textDirection' | `cell ${number} ${number}`;

/** The row that mends a problem. */
function rowOfIssue(message: AnyMessage): RowSubject | undefined {
  const { code, values = {} } = message;
  switch (code) {
    case 'scene.effect-size-limit':
      // In a step it is the keyframe that is too large, and not what the row shows.
      return values.place === 'object' ? 'blur' : undefined;
    case 'layout.right-to-left-path':
      return 'textPath';
    case 'layout.values-without-room':
      return 'valueLabels';
    case 'layout.text-direction':
      return 'textDirection';
    case 'scene.chart-cell-no-value':
    case 'scene.chart-cell-scale':
    case 'scene.chart-cell-loss':
      return `cell ${Number(values.row) - 1} ${Number(values.column) - 1}`;
    default:
      return undefined;
  }
}

export interface IssueSubject {
  /** Null for the presentation as a whole. */
  readonly slideId: string | null;
  readonly objectIds: readonly string[];
}

export function inspectorIssues(
  issues: Iterable<Issue>,
  { slideId, objectIds }: IssueSubject,
  sentence: (issue: Issue) => string,
): InspectorIssues {
  const [errors, others] = [new Set<string>(), new Set<string>()];
  const atRows = new Map<RowSubject, Set<string>>();
  for (const issue of issues) {
    if ((issue.slideId ?? null) !== slideId || isOfCheck(issue)) continue;
    if (issue.severity === 'error') errors.add(sentence(issue));
    else if (concerns(issue, objectIds)) {
      const row = objectIds.length === 1 && issue.authorMessage && rowOfIssue(issue.authorMessage);
      if (!row) others.add(sentence(issue));
      else atRows.set(row, new Set(atRows.get(row)).add(sentence(issue)));
    }
  }
  const warnings = Array.from(atRows, ([row, sentences]) => [row, text.notices.sentences([...sentences])] as const);
  return { errors: [...errors], others: [...others], atRows: new Map(warnings) };
}

/** They have a view of their own, with what mends them. */
const isOfCheck = ({ source, code }: Issue): boolean =>
  source === 'render' && (ACCESSIBILITY_KINDS as readonly string[]).includes(code);

/** Without a selection, what is said of the slide itself. */
function concerns({ objectId, objectIds = [], details }: Issue, selected: readonly string[]): boolean {
  if (selected.length === 0) return objectId === undefined;
  const concerned = [objectId, details?.original, ...objectIds];
  return selected.some((id) => concerned.includes(id));
}

// What the page shows now

const NO_ISSUES: InspectorIssues = { errors: [], others: [], atRows: new Map() };
const NONE: readonly Issue[] = [];

/** The very same answer while nothing that it tells of changes. */
function issuesReader(isPresentation: boolean): (state: RuntimeState) => InspectorIssues {
  let last: { readonly inputs: readonly unknown[]; readonly issues: InspectorIssues } = {
    inputs: [],
    issues: NO_ISSUES,
  };
  return ({ snapshot, surfaceRender }) => {
    if (!snapshot) return NO_ISSUES;
    const { issues, selection, presentation } = snapshot.document;
    const drawn = surfaceRender?.projection.issues ?? NONE;
    const { activeSlideId, objectIds } = selection;
    // The sentences name slides and objects.
    const inputs = [issues, drawn, activeSlideId, objectIds, presentation.slides];
    if (!sameOrderBy<unknown>(inputs, last.inputs, (input) => input)) {
      const subject = isPresentation ? { slideId: null, objectIds: [] } : { slideId: activeSlideId, objectIds };
      const sentence = ({ authorMessage, message }: Issue) =>
        authorMessage ? messageSentence(authorMessage, snapshot) : message;
      const told = issuesOfShown(new Set([...issues, ...drawn]), presentation.slides);
      last = { inputs, issues: inspectorIssues(told, subject, sentence) };
    }
    return last.issues;
  };
}

/** A slide that can't be read is in no list, so what is wrong with it is told of the presentation. */
function issuesOfShown(issues: ReadonlySet<Issue>, slides: readonly { readonly id: string }[]): readonly Issue[] {
  const shown = new Set<string | undefined>(slides.map(({ id }) => id));
  return Array.from(issues, (issue) => {
    if (shown.has(issue.slideId)) return issue;
    const { slideId: _lost, ...rest } = issue;
    return rest;
  });
}

const ofPresentation = issuesReader(true);
const ofSelection = issuesReader(false);

export function useInspectorIssues(): InspectorIssues {
  const isPresentation = useEditorUi((ui) => ui.inspectorMode === 'presentation');
  return useRuntime(isPresentation ? ofPresentation : ofSelection);
}

/** What is wrong with what the row shows, for its `warning`. */
export function useRowWarning(row: RowSubject): string | undefined {
  return useRuntime((state) => ofSelection(state).atRows.get(row));
}
