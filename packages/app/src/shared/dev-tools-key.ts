import type { Platform } from '@velmora/core/messages/interface-platform';

/** The key that browsers have for their developer tools. */
export const devToolsKey = (platform: Platform): string => (platform === 'macos' ? 'Alt+Cmd+I' : 'Ctrl+Shift+I');
