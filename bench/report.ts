/** A table of medians, a column for each page, with the ratios to the first page in brackets. */
export function report(roundsByPage: Record<string, Record<string, number>[]>) {
  const pages = Object.entries(roundsByPage).filter(([, rounds]) => rounds.length > 0);
  const lines = Object.keys(pages[0]![1][0]!).map((figure) => {
    const [yardstick = 0, ...others] = pages.map(([, rounds]) => median(rounds.map((round) => round[figure]!)));
    const withRatio = (value: number) =>
      written(value) + (Number.isFinite(value / yardstick) ? ` (${(value / yardstick).toFixed(2)})` : '');
    return [figure, written(yardstick), ...others.map(withRatio)];
  });
  const table = [['', ...pages.map(([name]) => name)], ['---', ...pages.map(() => '---:')], ...lines];
  return table.map((cells) => `| ${cells.join(' | ')} |`).join('\n');
}

const written = (value: number) => (value === Infinity ? 'not in 10 s' : value.toFixed(value < 10 ? 1 : 0));

export function median(numbers: number[]) {
  const sorted = [...numbers].sort((a, b) => a - b);
  return (sorted[(sorted.length - 1) >> 1]! + sorted[sorted.length >> 1]!) / 2;
}
