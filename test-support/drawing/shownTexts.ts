import { screen } from '@testing-library/react-native';

type Drawn = null | string | Drawn[] | { type: string; props: { value?: string }; children: Drawn };

/** Every text on the screen in reading order, with the content of the fields and without the signs of icons. */
export const shownTexts = () => textsOf(screen.toJSON()).filter((text) => /[\p{L}\d]/u.test(text));

/** The texts that a screen reader reaches: none of a closed menu or of a page that has slid away. */
export const reachableTexts = () => screen.queryAllByText(/./).map(({ props }) => props.children);

function textsOf(drawn: Drawn): string[] {
  if (!drawn) return [];
  if (typeof drawn === 'string') return [drawn];
  if (Array.isArray(drawn)) return drawn.flatMap(textsOf);
  if (drawn.type === 'TextInput') return [drawn.props.value ?? ''];
  const texts = textsOf(drawn.children);
  return drawn.type === 'Text' ? [texts.join('')] : texts;
}
