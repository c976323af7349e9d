/*
 * Renders a text field whose themed colour comes from a MobX box, then changes the box and looks
 * at the style and the ref.
 */
import { act, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { createRef } from 'react';
import { TextField, type TextFieldHandle } from '@/components/kit';
import { themeComponent } from './themeComponent';

test("a themed control follows the theme, lets the caller's styles win and passes its reference on", () => {
  const color = observable.box('red');
  const Themed = themeComponent(TextField, () => ({ input: { color: color.get(), fontSize: 20 } }));
  const ref = createRef<TextFieldHandle>();
  render(<Themed ref={ref} testID="field" contextStyles={{ input: { fontSize: 30 } }} />);
  // `act` lets the observer render again before the check.
  act(() => runInAction(() => color.set('blue')));
  // Blue shows that the styles were computed anew; 30 shows the caller's size over the themed 20,
  // with the colour beside it kept.
  expect(screen.getByTestId('field__input')).toHaveStyle({ color: 'blue', fontSize: 30 });
  expect(ref.current).toHaveProperty('setFocus');
});
