/**
 * The files that a drawing needs, and the keys under which what was read of them is kept.
 *
 * One file can be wanted as several things: a movie as a movie, and one of its frames as a picture. So a key tells the
 * use before the file, and no two uses share one.
 */

/** Where a path begins: the presentation's folder, its theme's, the fonts we ship, or the models made of texts. */
export type ResourceScope = 'presentation' | 'theme' | 'bundled' | 'cache';

export type ResourceKind = 'image' | 'poster' | 'audio' | 'video' | 'model' | 'font';

export interface ResourceReference {
  readonly scope: ResourceScope;
  readonly path: string;
}

export function renderFileReference(scope: ResourceScope, path: string): ResourceReference {
  return { scope, path };
}

export function preparedResourceKey({ scope, path }: ResourceReference, kind: ResourceKind): string {
  return `${kind}:${scope}:${path}`;
}

/** The still of a movie at a time in seconds. */
export function preparedFrameKey({ scope, path }: ResourceReference, time: number): string {
  return `frame:${time}:${scope}:${path}`;
}

/** The picture that a video of the web shows before it plays. */
export function preparedWebVideoPosterKey(url: string): string {
  return `web-video-poster:${url}`;
}

/** The key under which the same use of another file is kept; nothing for the key of some other file. */
export function keyForOtherFile(key: string, file: ResourceReference, other: ResourceReference): string | undefined {
  const ending = `:${file.scope}:${file.path}`;
  return key.endsWith(ending) ? `${key.slice(0, -ending.length)}:${other.scope}:${other.path}` : undefined;
}
