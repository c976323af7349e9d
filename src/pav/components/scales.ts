export { errorScale, neutralScale, primaryScale, successScale } from '../core/tokens/scales';
/** @public */
export { warningScale } from '../core/tokens/scales';
