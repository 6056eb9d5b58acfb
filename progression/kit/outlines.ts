/** Returns the point on a circle at an angle, measured clockwise from the top. */
function pointOnCircle(centre: number, radius: number, angle: number): string {
  const x = centre + radius * Math.sin(angle);
  const y = centre - radius * Math.cos(angle);
  return `${x.toFixed(2)} ${y.toFixed(2)}`;
}

/** Returns the path of a gear with eight teeth, for a view box of 24 by 24. */
export function gearOutline(): string {
  const corners = Array.from({ length: 32 }, (_, corner) =>
    pointOnCircle(12, corner % 4 < 2 ? 9.6 : 7.4, ((corner + 0.5) * Math.PI) / 16),
  );
  return `M${corners.join('L')}Z`;
}

/** The width of the medallion, relative to the face in it. */
export const BEZEL = 1.24;

/**
 * The radius at which the bezel's teeth begin, just outside the face, for a view box of 100 by 100.
 */
export const BEZEL_RADIUS = 50 / BEZEL + 1.6;

export function bezelTeeth(): string {
  const halfWidth = 3.6 / BEZEL_RADIUS;
  return Array.from({ length: 14 }, (_, tooth) => {
    const angle = (tooth * 2 * Math.PI) / 14;
    const from = pointOnCircle(50, BEZEL_RADIUS, angle - halfWidth);
    const tip = pointOnCircle(50, BEZEL_RADIUS + 9.5, angle);
    const to = pointOnCircle(50, BEZEL_RADIUS, angle + halfWidth);
    return `M${from}Q${tip} ${to}Z`;
  }).join('');
}
