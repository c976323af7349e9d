import type { NodeKinds } from '../engine/engineComponentFactory';
import { BoxNode } from './BoxNode';
import { QuarlNode } from './QuarlNode';
import { RefNode } from './RefNode';
import { TextNode } from './TextNode';
import { WhenNode } from './WhenNode';

/** Every kind of node that a document may hold. Start-up hands the table to `engineComponentFactory`. */
export const engineAbstractComponentProvider = {
  ref: RefNode,
  box: BoxNode,
  text: TextNode,
  when: WhenNode,
  quarl: QuarlNode,
} satisfies NodeKinds;
