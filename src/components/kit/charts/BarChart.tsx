import { useState } from 'react';
import { Text, View, type TextStyle, type ViewStyle } from 'react-native';
import { Button } from '@/components/kit/buttons/Button';
import type { BarChartProps } from './BarChartProps';
import { BarPlot } from './BarPlot';
import { chartFrame, chartText, chartTitle, seriesColor } from './chartLooks';
import { layOutBars, type PlacedBar } from './layOutBars';

/** Bars side by side or stacked. Without its axes and margins, a single one fills its frame like a level indicator. */
export function BarChart(props: BarChartProps) {
  const { title, legend, tooltip = true, onPress, onSelectItem, contextStyles = {} } = props;
  const [chosenKey, setChosenKey] = useState<string>();
  const layout = layOutBars(props);
  const bars = layout.categories.flatMap((category) => category.bars);
  const chosen = bars.find(({ key }) => key === chosenKey);
  const errorMessage = bars.find(({ item }) => item.errorMessage)?.item.errorMessage;

  function choose({ key, item }: PlacedBar) {
    setChosenKey(key);
    onSelectItem?.(item);
  }

  return (
    <View style={[chartFrame, contextStyles.container]} testID={props.testID}>
      {title ? <Text style={[chartTitle, contextStyles.titleTextStyle]}>{title}</Text> : null}
      {legend && <Legend {...props} />}
      <BarPlot
        {...props}
        {...layout}
        chosen={chosen}
        onChoose={tooltip || onPress || onSelectItem ? choose : undefined}
      >
        {errorMessage ? <Text style={errorText}>{errorMessage}</Text> : null}
        {tooltip && chosen && <Text style={[tooltipText, contextStyles.tooltipTextStyle]}>{chosen.description}</Text>}
      </BarPlot>
      {onPress && chosen && (
        <Button
          text={props.renderButtonText?.(chosen.item) ?? chosen.description}
          onPress={() => onPress(chosen.item)}
          contextStyles={{
            container: { margin: 8, ...contextStyles.actionButton },
            text: contextStyles.actionButtonText,
          }}
        />
      )}
    </View>
  );
}

function Legend({ seriesData, contextStyles }: BarChartProps) {
  return (
    <View style={[row, { flexWrap: 'wrap', columnGap: 16, padding: 4 }]}>
      {seriesData.map(({ legendText, barColor }, index) =>
        legendText ? (
          <View key={index} style={row}>
            <View style={[swatch, { backgroundColor: barColor ?? seriesColor(index) }]} />
            <Text style={[chartText, contextStyles?.legendTextStyle]}>{legendText}</Text>
          </View>
        ) : null,
      )}
    </View>
  );
}

const row: ViewStyle = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' };
const swatch: ViewStyle = { width: 12, height: 12, borderRadius: 3, marginRight: 6 };
const errorText: TextStyle = { ...chartText, color: '#B3261E', backgroundColor: '#fff' };
const tooltipText: TextStyle = {
  ...chartText,
  color: '#fff',
  backgroundColor: 'rgba(50, 50, 50, 0.85)',
  borderRadius: 4,
  paddingHorizontal: 8,
  paddingVertical: 4,
};
