/**
 * A change that came from the shared document: the whole next document, and how places in the old one lead to places in
 * it. So carets, decorations and ids stay with their words, whatever was changed around them.
 */
import type { Node, Schema } from '@tiptap/pm/model';
import { Step, StepMap, StepResult } from '@tiptap/pm/transform';

export interface ChangedSpan {
  readonly from: number;
  readonly to: number;
}

export class SharedChangeStep extends Step {
  readonly next: Node;
  /** Triples of a start, the size of what was there and the size of what is there now. */
  readonly ranges: readonly number[];
  readonly span: ChangedSpan;
  /** The ranges lead from the next document back to the one before. */
  readonly inverted: boolean;

  constructor(next: Node, ranges: readonly number[], span: ChangedSpan, inverted = false) {
    super();
    this.next = next;
    this.ranges = ranges;
    this.span = span;
    this.inverted = inverted;
  }

  override apply(): StepResult {
    return StepResult.ok(this.next);
  }

  override getMap(): StepMap {
    const map = new StepMap(this.ranges);
    return this.inverted ? map.invert() : map;
  }

  override invert(before: Node): SharedChangeStep {
    return new SharedChangeStep(before, this.ranges, { from: 0, to: this.next.content.size }, !this.inverted);
  }

  /** A whole document can't be changed behind another change. */
  override map(): null {
    return null;
  }

  override toJSON(): Record<string, unknown> {
    const { next, ranges, span, inverted } = this;
    return { stepType: 'sharedChange', next: next.toJSON(), ranges, ...span, inverted };
  }

  static override fromJSON(schema: Schema, json: Record<string, unknown>): SharedChangeStep {
    const { next, ranges, from, to, inverted } = json;
    const span = { from: Number(from), to: Number(to) };
    return new SharedChangeStep(schema.nodeFromJSON(next), ranges as readonly number[], span, inverted === true);
  }
}

Step.jsonID('sharedChange', SharedChangeStep);
