/*
 * Holds a document tree and a set of selected attribute records that point into it. Expressions
 * find records, callers select them, and the plural methods then apply one change to each selected
 * record by way of the matching single-node method. As the records are shared with the tree, a
 * change to one shows in the root at once.
 */
import jsonata from 'jsonata';
import { hasMembers, Log, messageOf } from '@/sdk';
import type { QuarlAttributes, QuarlNodeData, QuarlTree } from './types';

/** Edits its own copy of a document. What is selected are the attributes of nodes, the records under their kinds. */
export class QuarlDocument {
  static readonly DEFAULT_VERSION = '1.0.0';

  private readonly root: QuarlTree;
  /**
   * A set goes by identity: selecting a record twice changes it once, while two equal records
   * count separately.
   */
  private readonly selectedNodeSet = new Set<QuarlAttributes>();

  constructor(document?: QuarlTree) {
    this.root = document ? this.deepClone(document) : { quarl: { version: QuarlDocument.DEFAULT_VERSION } };
  }

  static evalExpression(expression: string, input: unknown): unknown {
    try {
      // Parsing and evaluation both stand inside the try, so a syntax error and a failure at run
      // time are reported alike.
      return jsonata(expression).evaluate(input);
    } catch (error) {
      const message = `Invalid expr: '${expression}' :: ${messageOf(error)}`;
      Log.warn(message);
      throw new Error(message, { cause: error });
    }
  }

  get selectedNodes() {
    return [...this.selectedNodeSet];
  }

  get hasSelection() {
    return this.selectedNodeSet.size > 0;
  }

  get isSingleSelection() {
    return this.selectedNodeSet.size === 1;
  }

  selectNode(node: QuarlAttributes) {
    this.selectedNodeSet.add(node);
  }

  deselectNode(node: QuarlAttributes) {
    this.selectedNodeSet.delete(node);
  }

  deselectAllNodes() {
    this.selectedNodeSet.clear();
  }

  setAttributeForNode(name: string, value: unknown, node: QuarlAttributes) {
    node[name] = value;
  }

  mergeAttributeForNode(name: string, value: unknown, node: QuarlAttributes) {
    const existing = node[name];
    if (!hasMembers(existing)) throw new Error(`Cannot merge type: ${typeof existing}`);
    try {
      // One list on either side makes the result a list. Flattening goes one level deep: [[1], 2]
      // with 3 gives [[1], 2, 3]. Two records join into a new one where the value's members win,
      // without merging nested records.
      const isList = Array.isArray(existing) || Array.isArray(value);
      node[name] = isList ? [existing, value].flat() : Object.assign({}, existing, value);
    } catch (error) {
      throw new Error(`Cannot merge value: ${messageOf(error)}`, { cause: error });
    }
  }

  addChildToNode(child: QuarlNodeData, node: { children?: QuarlNodeData[] }) {
    // The child goes in as it is, so a caller adding it to several nodes must copy it first, as
    // addChild does.
    (node.children ??= []).push(child);
  }

  deepClone<Value>(value: Value): Value {
    // The way through JSON drops functions and undefined members and turns dates into strings.
    // Undefined itself is returned untouched.
    return typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : value;
  }

  // For documents and products that build on this; nothing here calls these.

  get rootNode() {
    return this.root;
  }

  /** Searches the selection, or the whole document without one. What it finds is live, not a copy. */
  getByExpr<Found = QuarlAttributes>(expression: string) {
    // A single record is searched directly, so paths start at its attributes; several are searched
    // as a list.
    const selection = this.isSingleSelection ? this.selectedNodes[0] : this.selectedNodes;
    return QuarlDocument.evalExpression(expression, this.hasSelection ? selection : this.root) as Found;
  }

  selectNodes(nodes: QuarlAttributes[]) {
    for (const node of nodes) this.selectNode(node);
  }

  singleSelectNode(node: QuarlAttributes) {
    this.deselectAllNodes();
    this.selectNode(node);
  }

  deselectNodes(nodes: QuarlAttributes[]) {
    for (const node of nodes) this.deselectNode(node);
  }

  setAttribute(name: string, value: unknown) {
    // Cloned once per node, or all selected nodes would share one value.
    for (const node of this.selectedNodeSet) this.setAttributeForNode(name, this.deepClone(value), node);
  }

  mergeAttibute(name: string, value: unknown) {
    for (const node of this.selectedNodeSet) this.mergeAttributeForNode(name, this.deepClone(value), node);
  }

  addChild(child: QuarlNodeData) {
    for (const node of this.selectedNodeSet) this.addChildToNode(this.deepClone(child), node);
  }
}
