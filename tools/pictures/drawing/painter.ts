import type { Painter } from '../body/painter';
import { outlines, px, type Sheet, stroke } from './sheet';

/** A painter that adds to an SVG sheet. */
export function createSheetPainter(sheet: Sheet): Painter {
  return {
    solid(fill, shapes, { round, shade, light }, joins = []) {
      const solid = sheet.solid(fill, [...shapes, ...joins], round, shade, light);
      sheet.add(joins.length ? `<g clip-path="${sheet.clip(...shapes)}">${solid}</g>` : solid);
    },
    shadow(shapes, behind, cm) {
      const moved = `transform="translate(${px(0.8 * cm)} ${px(1.4 * cm)})"`;
      const cast = `<g filter="${sheet.blur(1.6 * cm)}" opacity="0.3" fill="#1A1210" ${moved}>`;
      sheet.add(`<g clip-path="${sheet.clip(...behind)}">${cast}${outlines(shapes)}</g></g>`);
    },
    line(d, colour, width, opacity) {
      if (d) sheet.add(stroke(d, colour, width, opacity));
    },
    inside(shape, paint) {
      sheet.add(`<g clip-path="${sheet.clip(shape)}">`);
      paint();
      sheet.add('</g>');
    },
  };
}
