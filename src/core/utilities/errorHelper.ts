import { localizedStrings } from '@/core/lang/localizedStrings';

export const errorHelper = {
  /** The look of a chart that is bound to a property which the record lacks. */
  PROPS_ERROR: {
    barColor: 'deeppink',
    valueColor: 'rgba(0, 0, 0, 0)',
    animate: false,
    maxValue: 99,
    value: 99,
    valueFormat: '${0}',
  },
  ERROR_MESSAGES: { BINDING_ERROR: localizedStrings.quarl.errors.bindingError },
} as const;
