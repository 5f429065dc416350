/** What the host and the page that builds models say to each other. */

export interface BuildRequest {
  /** The text of an ES module whose default export is `build(kit, data)`. */
  readonly module: string;
  readonly data: unknown;
  /** Base64, by the paths of the files. */
  readonly models: Readonly<Record<string, string>>;
}

/** What came of it: a GLB that waits to be fetched, or why there is none. */
export interface BuildAnswer {
  readonly isBuilt?: true;
  /** What the build threw. */
  readonly thrown?: string;
  /** Parts of its answer that nobody reads. */
  readonly unread?: readonly string[];
  /** What it returned, if that is no model at all: a type, or null. */
  readonly value?: string;
  /** What the page wouldn't let it do. */
  readonly violations?: readonly string[];
}
