import type { ViewStyle } from 'react-native';

export type Steps = Exclude<ViewStyle['transform'], string | undefined>;

/**
 * A document may write "translate(4px, 0) rotate(9deg)". An animation can only be joined to a list of steps, and React
 * Native takes "translateX(-50%)" for 50 points and leaves out "scale(1, 2)", with all that stands beside it.
 */
export function stepsOf(transform: ViewStyle['transform']): Steps {
  if (typeof transform !== 'string') return Array.isArray(transform) ? transform : [];
  const steps = [...transform.matchAll(/(\w+)\(([^)]*)\)/g)].flatMap(([, name = '', list = '']): object[] => {
    const [x = 0, y] = list
      .split(',')
      .map((value) => (/(deg|rad|turn|%)\s*$/.test(value) ? value.trim() : parseFloat(value)));
    if (name === 'translate') return [{ translateX: x }, { translateY: y ?? 0 }];
    return y === undefined ? [{ [name]: x }] : [{ [`${name}X`]: x }, { [`${name}Y`]: y }];
  });
  return steps.filter((step) => !Object.values(step).some(Number.isNaN)) as Steps;
}
