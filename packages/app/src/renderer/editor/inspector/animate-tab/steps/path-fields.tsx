/** What the ways of the selected objects have in common that go along a path in the step. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { CheckboxRow } from '../../../../kit/controls/rows.tsx';
import { showNotice } from '../../../../session/notices.ts';
import { alignToPath, pathAlignment, straightenMoves } from '../../../plans/animation/motion-paths/path-edits.ts';
import type { StepAnswer } from '../../../plans/animation/steps/retime.ts';
import { commitAnimationChange } from '../../../state/animation/commits.ts';

export interface PathFieldsProps {
  readonly slide: ResolvedSlide;
  readonly stepId: string;
  readonly objectIds: readonly string[];
}

export function PathFields({ slide, stepId, objectIds }: PathFieldsProps) {
  const { alignToPath: align, makeStraight } = text.steps.timing;
  const step = stepEditForm(slide, stepId);
  // Stays undefined when the step has no edit form, so one test below covers that case and the one
  // where pathAlignment has no answer.
  const alignment = step && pathAlignment(step, objectIds);
  // Compared with undefined and not tested for truth: false is a real answer, for which the row
  // must appear with its box unticked. The third answer, 'mixed', shows the box as neither.
  if (alignment === undefined) return null;
  return (
    <div className="scene-pair">
      <CheckboxRow
        label={align.label}
        info={align.info}
        checked={alignment === true}
        mixed={alignment === 'mixed'}
        onChange={(orient) => void change((now) => alignToPath(now, stepId, objectIds, orient))}
      />
      <button
        type="button"
        className="button"
        data-info-title={makeStraight.label}
        data-info={makeStraight.info}
        onClick={() => void change((now) => straightenMoves(now, stepId, objectIds))}
      >
        {makeStraight.label}
      </button>
    </div>
  );
}

/**
 * The plan runs inside the commit, on the slide handed over there, so both controls edit the
 * current state. A refusal is shown as a notice, and the plan's operation goes on to the commit
 * unchanged.
 */
function change(plan: (slide: ResolvedSlide) => StepAnswer): Promise<boolean> {
  return commitAnimationChange((slide) => {
    const { operation, refusal } = plan(slide);
    if (refusal !== undefined) showNotice(refusal);
    return operation;
  });
}
