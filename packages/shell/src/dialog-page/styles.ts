/** The look of all questions and menus. */
import { tokens } from '../tokens.ts';

/**
 * Height in pixels of a row in the file list and of a button in the side pane of a file dialog.
 * The styles use it for both `height` and `line-height` of `.list .row`, which centres the single
 * line of text, so the two must change together. Those rows are `position: absolute` and the
 * styles give them no `top`: whatever places them has to step by this same number. With 28, the
 * row with index 3 begins 84px below the first; a smaller step would make rows overlap, a larger
 * one would leave gaps.
 */
export const ROW_HEIGHT = 28;

/**
 * Used as a `mask`, so only the opacity of the drawing counts: the black stroke is never seen, and
 * the colour of the tick is the `background` of the element that wears the mask. The box of a
 * checkbox is 16px and `inset: 2px` leaves 12px, which matches the `viewBox` of 12, so the path is
 * drawn at its own scale. Inside the address `#`, `<` and `>` are written as `%23`, `%3C` and
 * `%3E`, because a bare `#` would start a fragment and cut the image off. The attributes take
 * single quotes since double ones would end the `url("...")`.
 */
const TICK = `url("data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 12 12'%3E%3Cpath d='m2.2 6.3 2.6 2.6 5-5.6' fill='none' stroke='%23000' stroke-width='1.8' stroke-linecap='round' stroke-linejoin='round'/%3E%3C/svg%3E")`;

export const styles = `
${tokens}
:root { font: var(--type-body); color: var(--color-text); cursor: default; user-select: none; text-rendering: geometricPrecision; }
* { box-sizing: border-box; margin: 0; }
::-webkit-scrollbar { width: 10px; height: 10px; }
::-webkit-scrollbar-thumb { border: 2px solid transparent; border-radius: 5px; background: var(--color-edge) padding-box; }
::-webkit-scrollbar-corner { background: none; }
html, body { height: 100%; overflow: hidden; background: transparent; }
button, input { font: inherit; color: inherit; text-rendering: inherit; }
:focus { outline: none; }
:focus-visible { outline: var(--focus-ring); outline-offset: 1px; }

.icon { width: var(--icon); height: var(--icon); flex: none; fill: none; stroke: currentColor; stroke-width: 1.33; stroke-linecap: round; stroke-linejoin: round; }

dialog {
  margin: auto; padding: 0; border: 0; border-radius: var(--radius-dialog); color: inherit;
  background: var(--color-surface); box-shadow: var(--shadow-dialog); overflow: hidden;
}
dialog::backdrop { background: var(--color-backdrop); }
.stage { position: fixed; inset: 0; }
.alone { background: var(--color-surface); }
.alone > dialog:first-child { width: 100vw; max-width: none; max-height: 100vh; margin: 0; border-radius: 0; box-shadow: none; }
.alone > dialog:first-child::backdrop { display: none; }
.alone .title { display: none; }
@media (prefers-reduced-motion: no-preference) {
  dialog { animation: rise var(--time-dialog) var(--ease); }
  dialog::backdrop { animation: fade var(--time-dialog); }
  .alone > dialog:first-child { animation: none; }
  @keyframes rise { from { opacity: 0; transform: translateY(6px) scale(0.985); } }
  @keyframes fade { from { opacity: 0; } }
}

/* Buttons: \`primary\` goes on, \`default\` is any other answer that Enter gives. */
.button {
  height: var(--height-action); min-width: 80px; padding: 0 14px; border: 0; border-radius: var(--radius-control);
  white-space: nowrap; background: var(--color-field);
}
.button:hover { background: var(--color-field-hover); }
.button:active { background: var(--color-field-press); }
.button.default { font-weight: 600; box-shadow: inset 0 0 0 1.5px var(--color-muted); }
.button.primary { font-weight: 600; color: var(--color-on-accent); background: var(--color-accent-fill); }
.button.primary:hover { background: var(--color-accent-fill-hover); }
.button.primary:active { background: var(--color-accent-fill-active); }
.button.loses { color: var(--color-error); }
.button:disabled { opacity: 0.4; pointer-events: none; }
.button.primary:disabled { color: inherit; background: var(--color-press); }
.button.quiet { display: inline-flex; align-items: center; gap: 6px; height: var(--height-control); min-width: 0; padding: 0 6px; background: none; }
.button.quiet:hover { background: var(--color-hover); }
.button.quiet:active { background: var(--color-press); }

.field {
  height: var(--height-action); min-width: 0; padding: 0 8px; border: 0; border-radius: var(--radius-control);
  user-select: text; cursor: text; background: var(--color-field);
}
.field:hover { background: var(--color-field-hover); }
.field:focus { outline: var(--focus-ring); outline-offset: -1px; background: light-dark(#ffffff, #1c1c1c); }
.field[aria-invalid='true']:focus { outline-color: var(--color-error); }
.field::placeholder { color: var(--color-muted); opacity: 1; }
.refusal { display: flex; gap: 6px; color: var(--color-error); }
.refusal:empty { display: none; }
.refusal .icon { margin-top: 1px; }

/* Message boxes. However long the words are, the buttons stay in sight. */
.message { width: 440px; max-width: calc(100vw - 32px); max-height: calc(100vh - 32px); padding: 20px; }
.message[open] { display: flex; flex-direction: column; }
.message .said { display: grid; grid-template: max-content / auto 1fr; min-height: 28px; overflow: auto; }
.message .said > .icon { width: 24px; height: 24px; margin: 2px 14px 0 2px; stroke-width: 1.1; color: var(--color-muted); }
.message .said > .warning { color: var(--color-warning); }
.message .said > .error { color: var(--color-error); }
.message .said > div { grid-column: 2; display: grid; gap: 4px; align-content: center; min-height: 28px; user-select: text; cursor: auto; overflow-wrap: anywhere; white-space: pre-line; text-wrap: pretty; }
.message .title { color: var(--color-muted); font: var(--type-small); }
.message h1 { font: var(--type-heading); }
.message .detail { color: var(--color-muted); }
.message .check { display: flex; align-items: center; gap: 8px; min-height: var(--height-control); margin-top: 4px; user-select: none; cursor: default; }
.message .check input { appearance: none; position: relative; width: 16px; height: 16px; flex: none; border-radius: var(--radius-small); background: var(--color-field); box-shadow: inset 0 0 0 1px var(--color-edge); }
.message .check input:hover { background: var(--color-press); }
.message .check input:checked { background: var(--color-on); box-shadow: none; }
.message .check input:checked::after { content: ''; position: absolute; inset: 2px; background: var(--color-on-mark); mask: ${TICK}; }
.buttons { display: flex; flex: none; justify-content: flex-end; gap: 8px; padding-top: 20px; }
.buttons .button { flex: none; }
.buttons.stacked { flex-direction: column; }
.prompt { display: grid; gap: 8px; }

/* File dialogs */
.files { width: min(800px, calc(100vw - 32px)); height: min(560px, calc(100vh - 32px)); }
.files[open] { display: grid; grid-template: auto minmax(0, 1fr) auto / 192px minmax(0, 1fr); }
.alone .files { height: 100vh; max-height: none; }
.files header { grid-column: 1 / -1; display: grid; grid-template-columns: minmax(0, 1fr); gap: 12px; padding: 16px 16px 12px; border-bottom: 1px solid var(--color-line); }
.files h1 { font: var(--type-strong); text-align: center; }
.files .name { display: flex; align-items: center; justify-content: center; gap: 8px; }
.files .name .field { width: min(380px, 70%); }
.files .way { display: flex; align-items: center; gap: 4px; }
.files .trail { flex: 1; display: flex; align-items: center; height: var(--height-action); min-width: 0; overflow: hidden; padding: 0 4px; border-radius: var(--radius-control); background: var(--color-field); cursor: text; }
.files .trail .button { height: 24px; border-radius: var(--radius-small); flex: none; max-width: 240px; overflow: hidden; text-overflow: ellipsis; display: block; }
.files .trail .button:last-child { font-weight: 600; }
.files .trail .icon { width: 12px; color: var(--color-muted); }
.files .way .field { flex: 1; }
.files .refusal { justify-content: center; }
.files nav { display: flex; flex-direction: column; padding: 8px; overflow: auto; background: var(--color-pane); border-right: 1px solid var(--color-line); }
.files nav button { display: flex; align-items: center; gap: 8px; width: 100%; height: ${ROW_HEIGHT}px; padding: 0 8px; border: 0; border-radius: var(--radius-control); background: none; text-align: start; }
.files nav button:hover { background: var(--color-hover); }
.files nav button[aria-current] { background: var(--color-chosen); }
.files nav .icon { color: var(--color-muted); }
.files nav img { width: 100%; height: 132px; flex: none; margin-top: auto; object-fit: contain; }
.files nav span, .files .cell, .files .cell span { overflow: hidden; text-overflow: ellipsis; white-space: nowrap; }
.files footer { grid-column: 1 / -1; display: flex; align-items: center; justify-content: flex-end; gap: 8px; padding: 12px 16px; border-top: 1px solid var(--color-line); }
.files footer .choice { margin-right: auto; }
.choice { display: flex; align-items: center; gap: 6px; max-width: 260px; padding: 0 8px; }
.choice span { overflow: hidden; text-overflow: ellipsis; }
.choice .icon { color: var(--color-muted); }

.list { display: grid; grid-template: auto minmax(0, 1fr) / minmax(0, 1fr); }
.list .columns, .list .rows { scrollbar-gutter: stable; }
.list .columns { overflow: hidden; border-bottom: 1px solid var(--color-line); padding: 0 8px; }
.list .columns, .list .row { display: grid; grid-template-columns: minmax(0, 1fr) 84px 116px; }
.list .columns button { display: flex; align-items: center; gap: 2px; height: var(--height-control); padding: 0 8px; border: 0; background: none; color: var(--color-muted); }
.list .columns button:hover { color: var(--color-text); }
.list .columns .icon { width: 12px; }
.list .columns [aria-sort='ascending'] .icon { transform: rotate(180deg); }
.list .columns [aria-sort='none'] .icon { display: none; }
.list .rows { position: relative; overflow: auto; padding: 4px 8px; outline: none; }
.list .row { position: absolute; left: 8px; right: 8px; height: ${ROW_HEIGHT}px; line-height: ${ROW_HEIGHT}px; border-radius: var(--radius-control); }
.list .row:hover { background: var(--color-hover); }
.list .row[aria-selected='true'] { background: var(--color-chosen); }
.list .rows:focus .row[aria-selected='true'] { background: var(--color-here-soft); }
.list .rows:focus-visible .row.active { box-shadow: inset 0 0 0 1px var(--color-here); }
.list .row[aria-disabled='true'] { opacity: 0.4; }
.list .cell { padding: 0 8px; }
.list .cell:first-child { display: flex; align-items: center; gap: 8px; }
.list .cell:not(:first-child) { color: var(--color-muted); font-variant-numeric: tabular-nums; }
.list .cell:nth-child(2), .list .columns > :nth-child(2) button { text-align: end; justify-content: flex-end; }
.list .columns > :nth-child(2) { display: grid; justify-items: end; }
.list .row .icon { color: var(--color-muted); }
.list .row img { width: 20px; height: 20px; margin: 0 -2px; flex: none; border-radius: 2px; object-fit: cover; }
.list .rows, .list .nothing { grid-area: 2 / 1; }
.list .nothing { place-self: center; max-width: 340px; padding: 24px; text-align: center; color: var(--color-muted); }

@media (width < 580px) {
  .files[open] { grid-template-columns: 0 minmax(0, 1fr); }
  .files nav { visibility: hidden; padding: 0; }
  .list .columns, .list .row { grid-template-columns: minmax(0, 1fr) 84px; }
  .list .columns > :last-child, .list .cell:last-child { display: none; }
}

/* Menus */
.menu {
  position: fixed; min-width: 168px; max-width: min(420px, calc(100vw - 8px)); max-height: calc(100vh - 8px);
  padding: 5px; overflow: hidden auto; border-radius: var(--radius-popover); background: var(--color-surface); box-shadow: var(--shadow-popover);
}
.menu [role^='menuitem'], .menu .heading { display: grid; grid-template-columns: 16px 1fr auto; align-items: center; gap: 0 8px; min-height: var(--height-control); padding: 3px 8px; border-radius: 5px; }
.menu:not(.marks) [role^='menuitem'], .menu:not(.marks) .heading { grid-template-columns: 1fr auto; }
.menu:not(.marks) .tick { display: none; }
.menu.marks .label { grid-column: 2; }
.menu, .menu *, .bar * { outline: none; }
.menu .marked, .menu [aria-expanded='true'] { background: var(--color-chosen); }
.menu [aria-disabled='true'] { opacity: 0.4; }
.menu .heading { color: var(--color-muted); }
.menu hr { height: 1px; margin: 5px 8px; border: 0; background: var(--color-line); }
.menu .label { overflow: hidden; text-overflow: ellipsis; white-space: nowrap; }
.menu small { display: block; color: var(--color-muted); font: var(--type-small); overflow: hidden; text-overflow: ellipsis; }
.menu .keys { padding-left: 24px; color: var(--color-muted); }
.menu .keys .icon { display: block; margin-right: -4px; }
.menu img { width: var(--icon); height: var(--icon); object-fit: contain; }
.menu .dot { width: 6px; height: 6px; margin: auto; border-radius: 3px; background: currentColor; }
u { text-decoration-thickness: 1px; text-underline-offset: 2px; }
/* It takes the toolbar's place for a moment. */
.bar { position: fixed; inset: 0 0 auto; display: flex; flex-wrap: wrap; gap: 1px; align-items: center; min-height: 48px; padding: 4px 6px; background: var(--color-pane); }
.bar [role='menuitem'] { height: var(--height-control); padding: 5px 10px; border-radius: var(--radius-control); }
.bar .marked, .bar [aria-expanded='true'] { background: var(--color-chosen); }
@media (prefers-reduced-motion: no-preference) {
  .menu, .bar { animation: fade var(--time-menu); }
}
`;
