/** Lines over the slide as path data, in its units. */
import type { Point } from '@velmora/core/objects/records/property-values';

const place = ({ x, y }: Point): string => `${x.toFixed(2)} ${y.toFixed(2)}`;
export const openLine = (points: readonly Point[]): string => `M${points.map(place).join('L')}`;
export const closedLine = (points: readonly Point[]): string => `${openLine(points)}Z`;
