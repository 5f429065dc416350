/** The font library, as much of it as we use. Its own description would bring the types of Node.js into the core. */
declare module 'fontkit' {
  export function create(font: Uint8Array): import('./opened-font.ts').OpenedFont;
}
