/*
 * Plain style data shared by several controls. `field` is built first so that `disabledField` can
 * spread it and add only an opacity, and the least height of the cancel row is derived from
 * `touchTarget`, so it moves with that constant.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';

/**
 * Stands apart because `disabledField` spreads it: a change here reaches both states.
 */
const field = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 8,
  minHeight: 40,
  paddingHorizontal: 8,
  borderWidth: 1,
  borderRadius: 6,
  borderColor: '#B4B7BA',
} satisfies ViewStyle;

/** The default looks that the fields with a picker, and their windows, have in common. */
export const looks = {
  field,
  disabledField: { ...field, opacity: 0.6 },
  fieldText: { fontSize: 16 },
  fillsRow: { flexGrow: 1, flexShrink: 1 },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.5)' },
  box: { backgroundColor: '#fff', borderRadius: 12, overflow: 'hidden', boxShadow: '0 12px 40px rgba(0,0,0,0.3)' },
  cancelContainer: {
    minHeight: touchTarget + 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: '#E1E3E5',
  },
  cancelText: { fontSize: 16, fontWeight: '600', color: '#004E72' },
} satisfies Record<string, ViewStyle | TextStyle>;
