/** The list of steps. In front of them stands how the slide begins; choosing nothing edits the slide itself. */
import './steps.css';
import { Mouse } from 'lucide';
import type { KeyboardEvent, MouseEvent } from 'react';
import type { PresentationStep } from '@velmora/core/animation/records';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { Icon } from '../../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../../kit/help/info-rows.ts';
import type { EditScope, StepNavigation } from '../../../../session/edit-scope.ts';
import { stopTransport } from '../../../../session/step-transport.ts';
import { stepName } from '../../../plans/animation/names.ts';
import { windowSession } from '../../../state/editor-page.ts';
import { useInspector } from '../../frame/context.ts';

export interface StepListProps {
  readonly slide: ResolvedSlide;
  readonly editing: EditScope;
  readonly isReadOnly: boolean;
}

export function StepList({ slide, editing, isReadOnly }: StepListProps) {
  const { onPreparePanelChange } = useInspector();
  const { list } = text.steps;
  const isHere = editing.slideId === slide.id;
  const choose = (action: StepNavigation) => {
    if (!onPreparePanelChange()) return;
    stopTransport();
    windowSession().scopes.choose(slide, action);
  };
  const press = ({ shiftKey, metaKey, ctrlKey }: MouseEvent, id: string) => {
    choose({ type: shiftKey ? 'range' : metaKey || ctrlKey ? 'toggle' : 'select', id });
  };
  const key = (event: KeyboardEvent) => {
    const action = keyAction(event);
    if (action) choose(action);
    else if (!isReadOnly && isDeleteKey(event)) deleteSteps(slide.id, editing.steps);
    else return;
    event.preventDefault();
  };
  return (
    <div
      className="scene-steps"
      role="listbox"
      aria-label={list.label}
      aria-multiselectable="true"
      tabIndex={0}
      data-keeps-keys=""
      onKeyDown={key}
    >
      <div
        role="option"
        aria-selected={isHere && editing.scope.kind === 'start'}
        className="scene-step is-start"
        data-info-title={list.start.name}
        data-info={list.start.info(isReadOnly)}
        onClick={() => choose({ type: 'start' })}
      >
        {list.start.name}
      </div>
      {slide.steps.map((step, index) => (
        <StepRow
          key={step.id}
          step={step}
          number={index + 1}
          name={stepName(slide.steps, step.id)}
          selected={isHere && editing.steps.includes(step.id)}
          isReadOnly={isReadOnly}
          onPress={(event) => press(event, step.id)}
        />
      ))}
    </div>
  );
}

interface StepRowProps {
  readonly step: PresentationStep;
  readonly number: number;
  readonly name: string;
  readonly selected: boolean;
  readonly isReadOnly: boolean;
  readonly onPress: (event: MouseEvent) => void;
}

function StepRow({ step, number, name, selected, isReadOnly, onPress }: StepRowProps) {
  const { title, info } = text.steps.list.step;
  const joins = number > 1 && step.start !== undefined;
  return (
    <div
      role="option"
      aria-selected={selected}
      aria-label={step.name === undefined ? name : `${title(number)}: ${name}`}
      className={joins ? 'scene-step is-joined' : 'scene-step'}
      data-info-title={name}
      data-info={info(isReadOnly)}
      data-info-keys={isReadOnly ? undefined : encodeInfoRows(text.steps.list.step.rows.slice(-1))}
      onClick={onPress}
    >
      <span className="scene-step-click">{!joins && <Icon of={Mouse} />}</span>
      {step.name !== undefined && <span className="scene-step-number">{number}</span>}
      <span className="scene-step-name">{name}</span>
    </div>
  );
}

const WAYS: Readonly<Record<string, StepNavigation>> = {
  ArrowUp: { type: 'walk', toward: 'up' },
  ArrowDown: { type: 'walk', toward: 'down' },
  Escape: { type: 'leave' },
};

function keyAction({ key, shiftKey }: KeyboardEvent): StepNavigation | undefined {
  const action = Object.hasOwn(WAYS, key) ? WAYS[key] : undefined;
  return shiftKey && action?.type === 'walk' ? { ...action, type: 'step' } : action;
}

const isDeleteKey = ({ key }: KeyboardEvent): boolean => key === 'Delete' || key === 'Backspace';

function deleteSteps(slideId: string, stepIds: readonly string[]): void {
  if (stepIds.length > 0) void windowSession().submitEdit({ type: 'deleteSteps', slideId, stepIds });
}
