/*
 * Draws real charts through `ChartSurface` and looks at the SVG texts that come out. The tests tap
 * by calling the touch handlers directly, and let time pass on a controlled clock, since drawing
 * and the tooltip's delay wait for it.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native-svg';
import { controlClock } from '@test/time/controlClock';

// The real packages draw here. By `self`, which React Native sets, they know that there is no document.
Object.assign(global, { self: global });
jest.spyOn(console, 'warn').mockImplementation();
/**
 * Required here and not imported, because imports run before all other lines and the packages
 * would load before `self` is set.
 */
const { ChartSurface } = jest.requireActual<typeof import('./ChartSurface')>('./ChartSurface');

const letTimePass = controlClock();

/**
 * Two slices of the same value, so each takes half of the pie, the first one on the right. Only
 * the first is in the legend and has a tooltip text of its own.
 */
const pieOf = (name: string, displayValue: string) => ({
  animation: false,
  tooltip: { showDelay: 400 },
  legend: { data: [name] },
  series: [
    {
      type: 'pie',
      label: { show: false },
      data: [
        { id: 'r1', name, value: 1, tooltip: { formatter: `{b}: ${displayValue}` } },
        { id: 'r2', name: 'Other', value: 1 },
      ],
    },
  ],
});

/**
 * Takes the first part that handles a release and gives it a press and a release at the same
 * point. The empty touch history is there for handlers that read it.
 */
function tap(locationX: number, locationY: number) {
  const { props } = screen.UNSAFE_root.findAll((part: { props: object }) => 'onResponderRelease' in part.props)[0]!;
  const event = { nativeEvent: { locationX, locationY, touches: [] }, touchHistory: { touchBank: [] } };
  act(() => [props.onResponderGrant, props.onResponderRelease].forEach((handle) => handle(event)));
}

/**
 * Without word joiners (U+2060), which nobody sees but which would make equal texts differ.
 */
const drawnTexts = () =>
  screen.UNSAFE_queryAllByType(Text).map(({ props }) => String(props.children).replaceAll('\u2060', ''));

test.each([
  { name: 'A & <b>', displayValue: '{a|b} {c}' },
  { name: 'hasOwnProperty', displayValue: '1' },
])(
  'a tap on a phone chooses the slice $name, and its tooltip reads as the record does',
  async ({ name, displayValue }) => {
    const onChoose = jest.fn();
    const chart = (width: number) => (
      <ChartSurface option={pieOf(name, displayValue)} width={width} height={300} onChoose={onChoose} />
    );
    render(chart(400));
    await letTimePass(100);
    // The middle of a chart of 400 by 300 is at 200, 150. This point lies 20 to the right and 10
    // below, inside the first slice.
    tap(220, 160);
    await letTimePass(100);
    expect(onChoose.mock.calls).toMatchObject([[{ id: 'r1' }]]);
    // Braces are the chart library's own template signs, so a value such as "{a|b} {c}" must come
    // through letter by letter.
    expect(drawnTexts()).toContain(`${name}: ${displayValue}`);

    screen.rerender(chart(800));
    await letTimePass(1000);
    // After the change of width the tooltip is gone. The legend's name is the only text left, as
    // the slices have no labels.
    expect(drawnTexts()).toEqual([name]);
  },
);

test('names, numbers and legend take the colour of the texts, and follow it', async () => {
  const option = {
    animation: false,
    title: { text: 'Hours' },
    legend: { data: ['Planned'] },
    xAxis: { type: 'category', data: ['Pump'], name: 'Machine' },
    yAxis: { type: 'value' },
    series: [{ type: 'bar', name: 'Planned', data: [{ value: 5 }] }],
  };
  const colors = () => new Set(screen.UNSAFE_queryAllByType(Text).map(({ props }) => props.fill));
  const chart = (textColor: string) => <ChartSurface option={option} textColor={textColor} width={400} height={300} />;
  render(chart('#eeeeee'));
  await letTimePass(100);
  // The "5" is a mark on the value axis. The axis has further marks, so the list need not be
  // complete.
  expect(drawnTexts()).toEqual(expect.arrayContaining(['Hours', 'Planned', 'Pump', 'Machine', '5']));
  // A set with one member means that no text has kept a colour of its own.
  expect(colors()).toEqual(new Set(['#eeeeee']));
  // The option is the same object as before; only the colour changes, and that alone must redraw
  // the texts.
  screen.rerender(chart('#112233'));
  await letTimePass(100);
  expect(colors()).toEqual(new Set(['#112233']));
});
