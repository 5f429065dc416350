/** What the steps of the history are called, wherever they are made: in menus, in the history and for agents. */
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { InterfaceText } from '@velmora/core/interface/text/english';

/** What somebody did to words while typing. Plain typing has none. */
export const TEXT_STEPS = [
  'color',
  'weight',
  'style',
  'list',
  'link',
  'paste',
  'insert-slide-number',
  'insert-slide-count',
  'insert-date',
  'insert-footer',
] as const;
export type TextStep = (typeof TEXT_STEPS)[number];

type StepNames = InterfaceText['historySteps'];
type PlainStepName = { [Name in keyof StepNames]: StepNames[Name] extends string ? Name : never }[keyof StepNames];

/** What a command says that it does, where the operation alone doesn't tell. A property stands for its change. */
export type StepKind = PlainStepName | ObjectProperty | 'placeFiles' | 'remove' | 'turnOn' | 'turnOff';
