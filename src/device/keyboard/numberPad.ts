/**
 * Chooses a pad with a decimal separator only where fractions are allowed.
 */
export const numberPad = (hasFraction: boolean) => (hasFraction ? 'decimal-pad' : 'number-pad');
