/**
 * What pages of ours may do without being asked. They run only what the host loaded, but they show what others made,
 * so everything that isn't listed is refused; further windows and leaving the page always are.
 */
export const PAGE_PERMISSIONS = [
  'clipboardReadWrite',
  'clipboardSanitizedWrite',
  'wakeLockScreen', // a show keeps the screen on
  'windowManagement', // a show finds the displays
] as const;
