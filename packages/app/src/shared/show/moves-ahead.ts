/**
 * Where a show stands after several moves. What was pressed while a slide was still on its way leads on from there, and
 * nobody ever sees the slides between.
 */
import type { ShowCommand } from './show-state.ts';
import { type ShowCourse, showAfter, type ShownShow } from './running-show.ts';

export function showAlong(
  shown: ShownShow,
  commands: readonly ShowCommand[],
  course: ShowCourse,
  now: number,
): ShownShow {
  const { left, ...next } = commands.reduce((each, command) => showAfter(each, command, course, now), shown);
  const wasSeen = left === shown.state || left === shown.left;
  return { ...next, ...(left && wasSeen && { left }) };
}

/** Whether another slide or step shows then, or the same slide from its start. What only lies over the slides doesn't count. */
export function leadsElsewhere({ state: before }: ShownShow, { state: after }: ShownShow): boolean {
  return before.slide !== after.slide || before.step !== after.step || before.entry !== after.entry;
}
