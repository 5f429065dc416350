/** The look of all questions and menus: one family, calm, in the colours of the author's system. */

export const ROW_HEIGHT = 28;

export const styles = `
:root {
  color-scheme: light dark;
  --surface: light-dark(#ffffff, #262627);
  --side: light-dark(#f5f5f6, #1f1f20);
  --field: light-dark(#ffffff, #1b1b1c);
  --text: light-dark(#1c1c1e, #ececee);
  --muted: light-dark(#66666b, #a2a2a8);
  --line: light-dark(#0000001c, #ffffff1f);
  --edge: light-dark(#00000038, #ffffff38);
  --hover: light-dark(#0000000d, #ffffff14);
  --press: light-dark(#0000001a, #ffffff24);
  --accent: #d1472a;
  --accent-hover: #c44327;
  --accent-press: #b23c24;
  --chosen: light-dark(#d1472a26, #e85d3f47);
  --warning: light-dark(#a35b00, #f0a848);
  --error: light-dark(#c22f2f, #ff7a70);
  --shadow: 0 0 0 1px light-dark(#0000001f, #ffffff21), 0 4px 10px #0000001f, 0 18px 48px #00000047;
  font: 13px/18px system-ui, 'Segoe UI', 'Noto Sans', sans-serif;
  color: var(--text);
  cursor: default;
  user-select: none;
}
* { box-sizing: border-box; margin: 0; scrollbar-width: thin; scrollbar-color: var(--edge) transparent; }
html, body { height: 100%; overflow: hidden; background: transparent; }
button, input, select { font: inherit; color: inherit; }
:focus { outline: none; }
:focus-visible { outline: 2px solid light-dark(#d1472a, #ec6f53); outline-offset: 1px; }

.icon { width: 16px; height: 16px; flex: none; fill: none; stroke: currentColor; stroke-width: 1.3; stroke-linecap: round; stroke-linejoin: round; }

dialog {
  margin: auto; padding: 0; border: 0; border-radius: 12px; color: inherit;
  background: var(--surface); box-shadow: var(--shadow); overflow: hidden;
}
dialog::backdrop { background: light-dark(#0000002e, #00000073); }
.stage { position: fixed; inset: 0; }
.alone { background: var(--surface); }
.alone > dialog:first-child { width: 100vw; max-width: none; max-height: none; margin: 0; border-radius: 0; box-shadow: none; }
.alone > dialog:first-child::backdrop { display: none; }
.alone .message .said { max-height: none; }
.alone .title { display: none; }
@media (prefers-reduced-motion: no-preference) {
  dialog { animation: rise 140ms cubic-bezier(0.2, 0, 0.2, 1); }
  dialog::backdrop { animation: fade 140ms; }
  .alone > dialog:first-child { animation: none; }
  @keyframes rise { from { opacity: 0; transform: translateY(6px) scale(0.985); } }
  @keyframes fade { from { opacity: 0; } }
}

.button {
  height: 30px; padding: 0 14px; border: 0; border-radius: 7px; white-space: nowrap;
  background: var(--hover); box-shadow: inset 0 0 0 1px var(--line);
}
.button:hover { background: var(--press); }
.button:active { background: var(--line); }
.button.default { color: #ffffff; background: var(--accent); box-shadow: none; }
.button.default:hover { background: var(--accent-hover); }
.button.default:active { background: var(--accent-press); }
.button:disabled { opacity: 0.45; pointer-events: none; }
.button.quiet { display: inline-flex; align-items: center; gap: 6px; padding: 0 8px; background: none; box-shadow: none; }
.button.quiet:hover { background: var(--hover); }
.button.quiet:active { background: var(--press); }

.field {
  height: 30px; min-width: 0; padding: 0 9px; border: 0; border-radius: 7px; user-select: text; cursor: text;
  background: var(--field); box-shadow: inset 0 0 0 1px var(--edge);
}
.field:focus { outline: 2px solid light-dark(#d1472a, #ec6f53); outline-offset: -1px; }
.field::placeholder { color: var(--muted); opacity: 1; }
.refusal { color: var(--error); }
.refusal:empty { display: none; }

/* Message boxes */
.message { width: 440px; max-width: calc(100vw - 32px); padding: 20px; }
.message .said { display: grid; grid-template-columns: auto 1fr; max-height: calc(100vh - 150px); overflow: auto; }
.message .said > .icon { width: 28px; height: 28px; margin-right: 14px; stroke-width: 1.1; color: var(--muted); }
.message .said > .warning { color: var(--warning); }
.message .said > .error { color: var(--error); }
.message .said > div { grid-column: 2; display: grid; gap: 6px; align-content: center; min-height: 28px; user-select: text; cursor: auto; overflow-wrap: anywhere; white-space: pre-line; }
.message .title { color: var(--muted); font-size: 12px; line-height: 16px; }
.message h1 { font-size: 14px; line-height: 20px; font-weight: 600; }
.message .detail { color: var(--muted); }
.message .check { display: flex; align-items: center; gap: 8px; margin-top: 8px; user-select: none; cursor: default; }
.message .check input { width: 15px; height: 15px; accent-color: var(--accent); }
.buttons { display: flex; justify-content: flex-end; gap: 8px; margin-top: 20px; }
.buttons.stacked { flex-direction: column; }
.prompt { display: grid; gap: 8px; }

/* File dialogs */
.files { width: min(800px, calc(100vw - 32px)); height: min(560px, calc(100vh - 32px)); }
.files[open] { display: grid; grid-template: auto minmax(0, 1fr) auto / 172px minmax(0, 1fr); }
.alone .files { height: 100vh; max-height: none; }
.files header { grid-column: 1 / -1; display: grid; grid-template-columns: minmax(0, 1fr); gap: 10px; padding: 14px 14px 10px; border-bottom: 1px solid var(--line); }
.files h1 { font-size: 13px; line-height: 18px; font-weight: 600; text-align: center; }
.files .name { display: flex; align-items: center; justify-content: center; gap: 8px; }
.files .name .field { width: min(380px, 70%); }
.files .way { display: flex; align-items: center; gap: 4px; }
.files .trail { flex: 1; display: flex; align-items: center; height: 30px; min-width: 0; overflow: hidden; padding: 0 2px; border-radius: 7px; box-shadow: inset 0 0 0 1px var(--line); cursor: text; }
.files .trail .button { height: 24px; padding: 0 7px; border-radius: 5px; flex: none; max-width: 240px; overflow: hidden; text-overflow: ellipsis; display: block; }
.files .trail .button:last-child { font-weight: 600; }
.files .trail .icon { width: 12px; color: var(--muted); }
.files .way .field { flex: 1; }
.files .refusal { text-align: center; }
.files nav { padding: 8px; overflow: auto; background: var(--side); border-right: 1px solid var(--line); }
.files nav button { display: flex; align-items: center; gap: 8px; width: 100%; height: ${ROW_HEIGHT}px; padding: 0 8px; border: 0; border-radius: 6px; background: none; text-align: start; }
.files nav button:hover { background: var(--hover); }
.files nav button[aria-current] { background: var(--press); }
.files nav .icon { color: var(--muted); }
.files nav span, .files .cell, .files .cell span { overflow: hidden; text-overflow: ellipsis; white-space: nowrap; }
.files footer { grid-column: 1 / -1; display: flex; align-items: center; gap: 8px; padding: 12px 14px; border-top: 1px solid var(--line); }
.files footer .default { margin-left: auto; }
.choice { display: flex; align-items: center; gap: 6px; max-width: 260px; padding: 0 8px 0 12px; }
.choice span { overflow: hidden; text-overflow: ellipsis; }
.choice .icon { color: var(--muted); }

.list { display: grid; grid-template: auto minmax(0, 1fr) / minmax(0, 1fr); }
.list .columns, .list .rows { scrollbar-gutter: stable; }
.list .columns { overflow: hidden; border-bottom: 1px solid var(--line); padding: 0 8px; }
.list .columns, .list .row { display: grid; grid-template-columns: minmax(0, 1fr) 84px 116px; }
.list .columns button { display: flex; align-items: center; gap: 2px; height: 27px; padding: 0 8px; border: 0; background: none; color: var(--muted); font-size: 12px; }
.list .columns button:hover { color: var(--text); }
.list .columns .icon { width: 12px; }
.list .columns [aria-sort='ascending'] .icon { transform: rotate(180deg); }
.list .columns [aria-sort='none'] .icon { display: none; }
.list .rows { position: relative; overflow: auto; padding: 4px 8px; outline: none; }
.list .row { position: absolute; left: 8px; right: 8px; height: ${ROW_HEIGHT}px; line-height: ${ROW_HEIGHT}px; border-radius: 6px; }
.list .row:hover { background: var(--hover); }
.list .row[aria-selected='true'] { background: var(--press); }
.list .rows:focus .row[aria-selected='true'] { background: var(--chosen); }
.list .rows:focus-visible .row.active { box-shadow: inset 0 0 0 1px light-dark(#d1472a99, #ec6f5399); }
.list .row[aria-disabled='true'] { color: var(--muted); opacity: 0.6; }
.list .cell { padding: 0 8px; }
.list .cell:first-child { display: flex; align-items: center; gap: 8px; }
.list .cell:not(:first-child) { color: var(--muted); font-variant-numeric: tabular-nums; }
.list .cell:nth-child(2), .list .columns > :nth-child(2) button { text-align: end; justify-content: flex-end; }
.list .columns > :nth-child(2) { display: grid; justify-items: end; }
.list .row .icon { color: var(--muted); }
.list .row .folder { color: light-dark(#b8563f, #e58a73); }
.list .rows, .list .nothing { grid-area: 2 / 1; }
.list .nothing { place-self: center; max-width: 340px; padding: 24px; text-align: center; color: var(--muted); }

@media (width < 580px) {
  .files[open] { grid-template-columns: 0 minmax(0, 1fr); }
  .files nav { visibility: hidden; padding: 0; }
  .list .columns, .list .row { grid-template-columns: minmax(0, 1fr) 84px; }
  .list .columns > :last-child, .list .cell:last-child { display: none; }
}

/* Menus */
.menu {
  position: fixed; min-width: 168px; max-width: min(420px, calc(100vw - 8px)); max-height: calc(100vh - 8px);
  padding: 5px; overflow: hidden auto; border-radius: 10px; background: var(--surface); box-shadow: var(--shadow);
}
.menu [role^='menuitem'], .menu .heading { display: grid; grid-template-columns: 16px 1fr auto; align-items: center; gap: 0 8px; min-height: 27px; padding: 3px 8px 3px 6px; border-radius: 6px; }
.menu:not(.marks) [role^='menuitem'], .menu:not(.marks) .heading { grid-template-columns: 1fr auto; padding-left: 10px; }
.menu:not(.marks) .tick { display: none; }
.menu.marks .label { grid-column: 2; }
.menu, .menu *, .bar * { outline: none; }
.menu .marked, .menu [aria-expanded='true'] { background: var(--press); }
.menu [aria-disabled='true'] { color: var(--muted); opacity: 0.65; }
.menu .heading { color: var(--muted); font-size: 12px; font-weight: 600; }
.menu hr { height: 1px; margin: 5px 10px; border: 0; background: var(--line); }
.menu .label { overflow: hidden; text-overflow: ellipsis; white-space: nowrap; }
.menu small { display: block; color: var(--muted); font-size: 11px; line-height: 14px; overflow: hidden; text-overflow: ellipsis; }
.menu .keys { padding-left: 20px; color: var(--muted); font-size: 12px; }
.menu .keys .icon { display: block; margin-right: -4px; }
.menu img { width: 16px; height: 16px; object-fit: contain; }
.menu .dot { width: 6px; height: 6px; margin: auto; border-radius: 3px; background: currentColor; }
u { text-decoration-thickness: 1px; text-underline-offset: 2px; }
.bar { position: fixed; inset: 0 0 auto; display: flex; flex-wrap: wrap; gap: 1px; padding: 4px 6px; background: var(--surface); box-shadow: 0 0 0 1px var(--line), 0 2px 8px #0000001a; }
.bar [role='menuitem'] { height: 26px; padding: 4px 10px; border-radius: 6px; }
.bar .marked, .bar [aria-expanded='true'] { background: var(--press); }
@media (prefers-reduced-motion: no-preference) {
  .menu, .bar { animation: fade 90ms; }
}
`;
