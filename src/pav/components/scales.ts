export { errorScale, neutralScale, primaryScale, successScale, warningScale } from '../core/tokens/scales';
