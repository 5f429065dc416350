/**
 * The names under which the shapes of a slide are found while it is built and completed. None is written: in the file a
 * shape is called what its author calls the object.
 */

export const objectShapeName = (objectId: string): string => `object ${objectId}`;

/** The title once more, for a title in a group: only a shape on the slide itself can be its title. */
export const titleCopyName = (objectId: string): string => `title ${objectId}`;

export const BACKGROUND_FILL_NAME = 'background fill';
export const BACKGROUND_PICTURE_NAME = 'background picture';
export const SOUNDTRACK_NAME = 'soundtrack';
export const SCENE3D_POSTER_NAME = 'scene3d poster';

/** @param step the number of the step whose movement it shows */
export const scene3dMovieName = (step: number): string => `scene3d movie ${step}`;
/** Gives the step's number back. */
export const SCENE3D_MOVIE_PATTERN = /^scene3d movie (\d+)$/;
