/** What the application needs of a desktop: windows, pages, questions, files for pages and hidden pages. */
export interface DesktopShell {
  readonly version: string;
}
