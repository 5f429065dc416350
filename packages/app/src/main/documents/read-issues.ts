/**
 * What was wrong in the files, each issue with the record that it is about. It goes with that record. Where the record
 * has changed since, only the files can tell whether the mistake is still there.
 */
import { sameOrderBy } from '@velmora/core/base/data/lists';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { camelCaseKey } from '@velmora/core/base/text/keys';
import type { Issue } from '@velmora/core/issues/issue';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';

export class ReadIssues {
  readonly #issues: readonly Issue[];
  /** None where the record couldn't be read. */
  readonly #subjects: ReadonlyMap<Issue, unknown>;
  #last: { readonly document: PresentationRecord; readonly standing: readonly Issue[] };

  constructor(issues: readonly Issue[], document: PresentationRecord) {
    const subjectOf = subjectsIn(document);
    this.#issues = issues;
    this.#subjects = new Map(issues.map((issue) => [issue, subjectOf(issue)]));
    this.#last = { document, standing: issues };
  }

  /** The very same list until another issue goes or comes back. */
  standing(document: PresentationRecord): readonly Issue[] {
    const { document: before, standing } = this.#last;
    if (document === before || this.#issues.length === 0) return standing;
    const subjectOf = subjectsIn(document);
    const left = this.#issues.filter((issue) => !this.#subjects.get(issue) || subjectOf(issue));
    this.#last = { document, standing: sameOrderBy(left, standing, (issue) => issue) ? standing : left };
    return this.#last.standing;
  }

  mayBeMended(document: PresentationRecord): boolean {
    const subjectOf = subjectsIn(document);
    return this.#issues.some((issue) => this.#subjects.get(issue) !== subjectOf(issue));
  }
}

/** Gives the slide that an issue is about, or else the setting. */
function subjectsIn(document: PresentationRecord): (issue: Issue) => unknown {
  const slides = new Map(document.slides.map((slide) => [slide.id, slide]));
  return ({ slideId, at }) => {
    if (slideId !== undefined) return slides.get(slideId);
    return typeof at?.[0] === 'string' ? (document as unknown as PlainRecord)[camelCaseKey(at[0])] : undefined;
  };
}
