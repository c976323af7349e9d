import { numberOf, shareOf } from './chartValue';
import type { GaugeChartProps, Length } from './GaugeChartProps';

/** The geometry of a gauge. A place on its scale is a share, from 0 at the start angle to 1 at the end. */
export class Dial {
  readonly centre;
  readonly radius;
  readonly startAngle;
  /** Degrees, clockwise. */
  readonly sweep;
  readonly firstValue;
  readonly lastValue;

  constructor(props: GaugeChartProps, { width, height }: { width: number; height: number }) {
    const { minValue = 0, maxValue = 100, startAngle = 225, endAngle = -45, radius = '75%', reverse } = props;
    this.centre = { x: width / 2, y: height / 2 };
    this.radius = pointsOf(radius, Math.min(width, height) / 2);
    this.startAngle = startAngle;
    this.sweep = (((startAngle - endAngle) % 360) + 360) % 360 || 360;
    this.firstValue = reverse ? maxValue : minValue;
    this.lastValue = reverse ? minValue : maxValue;
  }

  /** Lines and texts keep their proportions on a small dial. */
  get scale() {
    return Math.min(this.radius / 100, 1);
  }

  lengthOf(length: Length) {
    return pointsOf(length, this.radius);
  }

  shareOf(value: number) {
    return shareOf(value, this.firstValue, this.lastValue);
  }

  valueAt(share: number) {
    return this.firstValue + share * (this.lastValue - this.firstValue);
  }

  angleAt(share: number) {
    return this.startAngle - share * this.sweep;
  }

  pointAt(share: number, distance: number) {
    const angle = (this.angleAt(share) * Math.PI) / 180;
    return { x: this.centre.x + distance * Math.cos(angle), y: this.centre.y - distance * Math.sin(angle) };
  }
}

const pointsOf = (length: Length, whole: number) =>
  (numberOf(length) ?? 0) * (String(length).endsWith('%') ? whole / 100 : 1);
