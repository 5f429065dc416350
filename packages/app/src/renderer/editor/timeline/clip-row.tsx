/** The Actions that a model plays in the step, in as many lanes as it takes. */
import type { ActionLengths, PresentationStep } from '@velmora/core/animation/records';
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { shellMenus } from '../../kit/controls/menu-service.ts';
import { type ClipBar, clipBarLayout } from '../plans/animation/steps/clips.ts';
import { chooseTimelineItem, chosenItem } from '../state/animation/chosen-item.ts';
import { tryAnimationChange } from '../state/animation/tried-changes.ts';
import { TimelineBar } from './bar.tsx';
import { clipAt, dropItem, writeItem } from './item-edits.ts';
import { writtenSeconds } from './value-form.ts';

export interface ClipRowProps {
  readonly slideId: string;
  readonly step: PresentationStep;
  readonly stepEnd: number;
  readonly objectId: string;
  readonly lengths: ActionLengths;
  /**
   * Handed to each bar unchanged; undefined means that the clips can be edited.
   */
  readonly reason: string | undefined;
}

/**
 * Must equal the lane height in the bar's file, which places each bar at `lane * LANE + 3`. The
 * row adds 6 to its lanes, which leaves 3 above the first and 3 below the last.
 */
const LANE = 22;

export function ClipRow({ slideId, step, stepEnd, objectId, lengths, reason }: ClipRowProps) {
  // An item chosen in another step gives undefined, so no bar is marked here. The selector returns
  // a plain id, so the row is drawn again only when that id changes.
  const chosen = useStore(chosenItem, ({ item }) => (item?.stepId === step.id ? item.cueId : undefined));
  const words = text.timeline.clips;
  const bars = clipBarLayout(step, objectId, stepEnd, lengths);
  // Lanes count from 0, so the highest one plus 1 is how many there are: bars in lanes 0, 1 and 0
  // need two, and the row is 2 * 22 + 6 = 50 high. The leading 1 keeps a row without bars one lane
  // high.
  const lanes = Math.max(1, ...bars.map(({ lane }) => lane + 1));
  // Takes the clip's id while drawing and the event later, so each bar gets a menu handler of its
  // own. The menu opens where the pointer was.
  const remove =
    (id: string) =>
    ({ clientX: x, clientY: y }: { readonly clientX: number; readonly clientY: number }) =>
      void shellMenus.menu([{ id, label: words.remove }], { x, y }, (picked) => {
        // Null for the picked entry means that nothing was chosen. Null as the value given to
        // `clipAt` is what takes the clip away, where dragging passes a number of seconds.
        if (picked !== null) void writeItem(clipAt(step.id, id, null));
      });
  return (
    <div className="timeline-row" style={{ height: lanes * LANE + 6 }}>
      <span className="timeline-name is-of-object">
        <span>{words.label}</span>
      </span>
      <div className="timeline-track">
        {bars.map((bar) => (
          <TimelineBar
            key={bar.id}
            start={bar.start}
            end={bar.end}
            lane={bar.lane}
            clipId={bar.id}
            label={words.bar(bar.action, writtenSeconds(bar.start))}
            title={words.title(bar.action)}
            info={words.info}
            infoKeys={words.rows}
            reason={reason}
            selected={bar.id === chosen}
            onSelect={() => chooseTimelineItem({ kind: 'clip', slideId, stepId: step.id, objectId, cueId: bar.id })}
            onHold={(change) => tryAnimationChange(change && clipAt(step.id, bar.id, change.value))}
            onDrop={(change) => dropItem(clipAt(step.id, bar.id, change.value))}
            onMenu={remove(bar.id)}
          >
            <ClipMarks {...bar} />
            <span>{bar.action}</span>
          </TimelineBar>
        ))}
      </div>
    </div>
  );
}

/** Where the Action blends in, plays again, and holds its last pose. */
function ClipMarks({ start, end, blendIn, holdFrom, cycle }: ClipBar) {
  // The marks are sized in percent of the bar, so they keep their proportions at any scale of the
  // timeline. For a bar from 2 to 6, a blend of 1 second is 25% wide, and a pose held from 5 on
  // also takes 25%.
  const length = end - start;
  const part = (seconds: number): string => `${(100 * seconds) / length}%`;
  // `part` divides by the length, so a bar without one gets no marks at all.
  if (length <= 0) return null;
  return (
    <>
      {blendIn > 0 && <i className="timeline-blend" style={{ width: part(blendIn) }} />}
      {cycle !== undefined && <i className="timeline-cycles" style={{ '--cycle': part(cycle) }} />}
      {holdFrom !== undefined && <i className="timeline-held" style={{ width: part(end - holdFrom) }} />}
    </>
  );
}
