/** A record with one member: the node's kind, holding its attributes. */
export type QuarlNodeData = Record<string, QuarlAttributes>;

export type QuarlAttributes = Record<string, unknown>;

/** A whole document: a node of the kind `quarl`. */
export interface QuarlTree {
  quarl: { version?: string; discriminators?: object; children?: QuarlNodeData[] };
}
