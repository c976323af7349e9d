export { classicTranspiler } from './classic/classicTranspiler';
export { transpiler } from './transpiler';
