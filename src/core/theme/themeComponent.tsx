import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ComponentType, FunctionComponent } from 'react';

type SubStyles = Record<string, object | undefined>;

/**
 * A kit control that takes its `contextStyles` from the current theme, with the caller's own laid over them.
 * The style function runs once for each theme, however many controls show. A `ref` reaches the kit control.
 */
export function themeComponent<Props extends { contextStyles?: object }>(
  Control: ComponentType<Props>,
  getStyles: () => NonNullable<NoInfer<Props>['contextStyles']>,
): FunctionComponent<Props> {
  const themedStyles = computed(getStyles);
  return observer(function Themed(props: Props) {
    return <Control {...props} contextStyles={layOver(themedStyles.get() as SubStyles, props.contextStyles)} />;
  });
}

function layOver(themed: SubStyles, own?: object) {
  if (!own) return themed;
  const merged = { ...themed };
  for (const [name, style] of Object.entries(own)) merged[name] = { ...themed[name], ...style };
  return merged;
}
