/** The look's values, by the names and with the values that all pages of the application take them. */
export const tokens = `
:root {
  color-scheme: light dark;
  --color-ground: light-dark(#e6e6e6, #191919);
  --color-pane: light-dark(#f7f7f7, #242424);
  --color-surface: light-dark(#ffffff, #2d2d2d);
  --color-backdrop: light-dark(#00000033, #00000080);
  --color-text: light-dark(#1c1c1c, #ededed);
  --color-muted: light-dark(#5a5a5a, #bababa);
  --color-field: light-dark(#0000000e, #ffffff12);
  --color-field-hover: light-dark(#0000001c, #ffffff21);
  --color-field-press: light-dark(#0000002b, #ffffff33);
  --color-hover: light-dark(#00000012, #ffffff17);
  --color-press: light-dark(#0000001f, #ffffff26);
  --color-chosen: light-dark(#00000017, #ffffff1f);
  --color-line: light-dark(#00000017, #ffffff17);
  --color-edge: light-dark(#0000002e, #ffffff33);
  --color-on: light-dark(#3a3a3a, #dedede);
  --color-on-mark: light-dark(#ffffff, #1c1c1c);
  --color-here: light-dark(#1a66d6, #7ab0ff);
  --color-here-soft: light-dark(#1a66d624, #7ab0ff38);
  --color-accent-fill: #d1472a;
  --color-accent-fill-hover: #c44327;
  --color-accent-fill-active: #b23c24;
  --color-on-accent: #ffffff;
  --color-error: light-dark(#ad1457, #ff97b7);
  --color-warning: light-dark(#8a5300, #f2b04e);
  --family-asian: 'Noto Sans JP', 'Noto Sans KR', 'Noto Sans SC';
  --family-others: 'Noto Sans Thai', 'Noto Sans Devanagari', 'Noto Sans Arabic', 'Noto Sans Hebrew', 'Noto Color Emoji';
  --family: 'Inter', system-ui, 'Segoe UI', 'Noto Sans', var(--family-asian), var(--family-others), sans-serif;
  --type-body: 400 13px/18px var(--family);
  --type-strong: 600 13px/18px var(--family);
  --type-small: 400 11px/16px var(--family);
  --type-heading: 600 15px/20px var(--family);
  --height-control: 28px;
  --height-action: 32px;
  --icon: 16px;
  --radius-small: 4px;
  --radius-control: 6px;
  --radius-popover: 10px;
  --radius-dialog: 12px;
  --shadow-popover: 0 0 0 1px light-dark(#0000001a, #ffffff1f), 0 4px 12px #0000001f, 0 12px 32px #0000002e;
  --shadow-dialog: 0 0 0 1px light-dark(#0000001a, #ffffff1f), 0 8px 20px #00000024, 0 24px 64px #00000047;
  --focus-ring: 2px solid var(--color-here);
  --time-menu: 90ms;
  --time-dialog: 140ms;
  --ease: cubic-bezier(0.2, 0, 0.2, 1);
}
/* One character can be drawn in three ways. */
:root:lang(ko) { --family-asian: 'Noto Sans KR', 'Noto Sans JP', 'Noto Sans SC'; }
:root:lang(zh) { --family-asian: 'Noto Sans SC', 'Noto Sans JP', 'Noto Sans KR'; }
@media (forced-colors: active) {
  :root {
    forced-color-adjust: none;
    --color-ground: light-dark(#e6e6e6, #191919);
  --color-pane: Canvas;
    --color-surface: Canvas;
    --color-text: CanvasText;
    --color-muted: CanvasText;
    --color-field: color-mix(in srgb, CanvasText 14%, Canvas);
    --color-field-hover: color-mix(in srgb, CanvasText 28%, Canvas);
    --color-field-press: color-mix(in srgb, CanvasText 36%, Canvas);
    --color-hover: color-mix(in srgb, CanvasText 18%, Canvas);
    --color-press: color-mix(in srgb, Highlight 40%, Canvas);
    --color-chosen: color-mix(in srgb, Highlight 40%, Canvas);
    --color-line: CanvasText;
    --color-edge: CanvasText;
    --color-on: Highlight;
    --color-on-mark: HighlightText;
    --color-here: Highlight;
    --color-here-soft: color-mix(in srgb, Highlight 40%, Canvas);
    --color-accent-fill: Highlight;
    --color-accent-fill-hover: Highlight;
    --color-accent-fill-active: Highlight;
    --color-on-accent: HighlightText;
    --color-error: CanvasText;
    --color-warning: CanvasText;
    --shadow-popover: 0 0 0 1px CanvasText;
    --shadow-dialog: 0 0 0 1px CanvasText;
  }
}
`;
