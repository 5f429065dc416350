/**
 * The menus of the application and the groups in each, in their order. Lines stand between groups. A path with a slash
 * is a menu inside a menu.
 */
export const MENU_GROUPS = {
  /** Only macOS has a menu of the application itself. */
  application: ['about', 'settings', 'services', 'hide', 'quit'],
  file: ['open', 'save', 'presentation', 'output', 'settings', 'quit'],
  'file/export': ['export'],
  edit: ['history', 'clipboard', 'select', 'find', 'tools'],
  'edit/find': ['find', 'replace'],
  'edit/writing': ['selection', 'presentation'],
  insert: ['text', 'shapes', 'media', 'code', 'space', 'fields', 'placeholders'],
  'insert/placeholder': ['placeholders'],
  'insert/line': ['lines'],
  slide: ['new', 'slides', 'order', 'layout', 'go-to'],
  'slide/go-to': ['number', 'neighbours', 'ends'],
  object: ['text', 'state', 'shape', 'content', 'animation', 'space', 'layout'],
  'object/combine': ['shapes'],
  format: ['text', 'link', 'style', 'animation', 'text-boxes', 'theme'],
  'format/lists': ['lists'],
  'format/font': ['styles', 'baseline'],
  'format/table': ['add', 'delete'],
  arrange: ['order', 'align', 'flip', 'group'],
  'arrange/align': ['across', 'down'],
  'arrange/distribute': ['distribute'],
  'arrange/match-size': ['size'],
  view: ['sidebar', 'under-canvas', 'panes', 'media', 'layers', 'aids', 'theme', 'window', 'developer'],
  'view/zoom': ['steps', 'fit'],
  present: ['present', 'rehearse', 'render'],
  developer: ['developer'],
  window: ['window'],
  help: ['help', 'learn', 'feedback', 'about'],
} as const satisfies Readonly<Record<string, readonly string[]>>;

export type MenuPath = keyof typeof MENU_GROUPS;
export type MenuGroup<Path extends MenuPath = MenuPath> = (typeof MENU_GROUPS)[Path][number];
