// Each scale runs from white at step 0 to black at step 10.

export const errorScale = [
  '#ffffff',
  '#fbd5da',
  '#f6a1ab',
  '#f16c7d',
  '#ec384e',
  '#d7142c',
  '#a30f21',
  '#6e0a17',
  '#3a050c',
  '#050001',
  '#000000',
] as const;

export const neutralScale = [
  '#ffffff',
  '#ebedf0',
  '#cad0d7',
  '#a9b4be',
  '#8997a5',
  '#697a8b',
  '#515e6b',
  '#38414a',
  '#1f2429',
  '#070809',
  '#000000',
] as const;

export const primaryScale = [
  '#ffffff',
  '#e8f7ff',
  '#afe5ff',
  '#75d2ff',
  '#3cc0ff',
  '#02adff',
  '#0087c8',
  '#00608f',
  '#003a55',
  '#00131c',
  '#000000',
] as const;

export const successScale = [
  '#ffffff',
  '#d7edce',
  '#b4dea4',
  '#92cf7a',
  '#6fbf50',
  '#559d39',
  '#3e732a',
  '#27491a',
  '#111f0b',
  '#000000',
  '#000000',
] as const;

export const warningScale = [
  '#ffffff',
  '#fffffe',
  '#fcefc7',
  '#f8df91',
  '#f5cf5b',
  '#f2bf25',
  '#d1a00c',
  '#9b7709',
  '#654d06',
  '#2f2403',
  '#000000',
] as const;

export const palette = {
  error: errorScale,
  neutral: neutralScale,
  primary: primaryScale,
  success: successScale,
  warning: warningScale,
};
