type Stop = readonly [offset: number, colour: string, opacity?: number];

/** Builds an SVG document. Its shapes are lit from the upper left. */
export class Sheet {
  private readonly defs = new Map<string, string>();
  private readonly drawn: string[] = [];

  constructor(
    readonly width: number,
    readonly height: number,
  ) {}

  add(...markup: readonly string[]): void {
    this.drawn.push(...markup);
  }

  linear([x1, y1, x2, y2]: readonly [number, number, number, number], ...stops: Stop[]): string {
    const at = `x1="${px(x1)}" y1="${px(y1)}" x2="${px(x2)}" y2="${px(y2)}"`;
    return this.define('linearGradient', `${at} gradientUnits="userSpaceOnUse"`, marks(stops));
  }

  clip(...paths: readonly string[]): string {
    return this.define('clipPath', '', outlines(paths));
  }

  blur(pixels: number): string {
    const room = 'x="-50%" y="-50%" width="200%" height="200%"';
    return this.define('filter', room, `<feGaussianBlur stdDeviation="${px(pixels)}"/>`);
  }

  /** Shapes with depth: light along the upper left edges, shade along the lower right ones. */
  solid(
    fill: string,
    paths: readonly string[],
    roundness: number,
    shade = 0.4,
    light = 0.25,
  ): string {
    const rim = (name: string, shift: number, [r, g, b]: readonly number[], opacity: number) =>
      `<feOffset in="soft" dx="${px(shift)}" dy="${px(shift)}"/>` +
      '<feComposite in="SourceAlpha" operator="out"/>' +
      `<feColorMatrix values="0 0 0 0 ${r} 0 0 0 0 ${g} 0 0 0 0 ${b} 0 0 0 ${opacity} 0" result="${name}"/>`;
    const form = this.define(
      'filter',
      'x="-12%" y="-12%" width="124%" height="124%" color-interpolation-filters="sRGB"',
      `<feGaussianBlur in="SourceAlpha" stdDeviation="${px(roundness)}" result="soft"/>` +
        rim('shade', -0.9 * roundness, [0.1, 0.08, 0.07], shade) +
        rim('light', 0.7 * roundness, [1, 0.96, 0.9], light) +
        '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="light"/></feMerge>',
    );
    return `<g filter="${form}" fill="${fill}">${outlines(paths)}</g>`;
  }

  toString(): string {
    const size = `width="${this.width}" height="${this.height}"`;
    const defs = [...this.defs].map(([content, id]) => `<${content.replace(' ', ` id="${id}" `)}`);
    return (
      `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="0 0 ${this.width} ${this.height}">` +
      `<defs>${defs.join('')}</defs>${this.drawn.join('')}</svg>`
    );
  }

  /** Reuses the id of an equal definition. */
  private define(tag: string, attributes: string, content: string): string {
    const key = `${tag} ${attributes}>${content}</${tag}>`;
    const id = this.defs.get(key) ?? `d${this.defs.size}`;
    this.defs.set(key, id);
    return `url(#${id})`;
  }
}

export const px = (value: number): string => value.toFixed(2);

export const outlines = (paths: readonly string[]): string =>
  paths.map((d) => `<path d="${d}"/>`).join('');

export function stroke(d: string, colour: string, width: number, opacity = 1): string {
  return (
    `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${px(width)}" ` +
    `stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`
  );
}

function marks(stops: readonly Stop[]): string {
  return stops
    .map(
      ([offset, colour, opacity = 1]) =>
        `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('');
}
