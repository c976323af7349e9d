/*
 * Builds SVG markup as strings when the module loads: one entry for each path in the icon table,
 * and two logos. Both logos embed the same mark and colours, so a change to either shows in both.
 */
import { iconPaths } from './iconPaths';

const svgOf = (viewBox: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`;

/** The markup of each icon. No shape has a fill: whoever draws it gives one. */
export const icons: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(iconPaths).map(([name, path]) => [name, svgOf('0 0 24 24', `<path d="${path}"/>`)]),
);

const markColors = '.pav-logo-top{fill:#3cc0ff}.pav-logo-side{fill:#0087c8}.pav-logo-bottom{fill:#00608f}';
/**
 * The three triangles touch at their corners and span 85.2 by 100, which is the view box of the
 * login logo.
 */
const mark =
  '<polygon class="pav-logo-top" points="0,0 42.6,25 0,50"/>' +
  '<polygon class="pav-logo-side" points="42.6,25 85.2,50 42.6,75"/>' +
  '<polygon class="pav-logo-bottom" points="0,50 42.6,75 0,100"/>';
/**
 * Under the even-odd fill rule the inner contours stay open as holes.
 */
const word =
  '<path class="pav-logo-word" d="M100 14h46v36h-36v24h-10zM110 24v16h26V24z' +
  'M156 74l23-60h12l23 60h-11l-5-14h-26l-5 14zM176 50h18l-9-25zM220 14h11l18 47 18-47h11l-23 60h-12z"/>';

export const pavLoginLogo = svgOf('0 0 85.2 100', `<style>${markColors}</style>${mark}`);

/**
 * Scaled by .88, the mark is 88 high, filling the view box, and about 75 wide, so it ends before
 * the word starts at x = 100.
 */
export const pavAboutLogo = `<div class="pav-about__logo">${svgOf(
  '0 0 284 88',
  `<style>${markColors}.pav-logo-word{fill:#38414a;fill-rule:evenodd}</style><g transform="scale(.88)">${mark}</g>${word}`,
)}</div>`;
