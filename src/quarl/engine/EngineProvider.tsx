import { observer } from 'mobx-react-lite';
import { type ReactNode, useContext, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { DialogPageProps, PageCallbacks } from '@/core/dialogPages/DialogPageProps';
import { QuarlStore } from '@/core/stores/QuarlStore';
import { ScopeManager } from '@/quarl/expressions/ScopeManager';
import { holdFormsOf } from '@/quarl/expressions/substitute';
import { EngineContext, type EngineContextValue } from './EngineContext';
import { Globals } from './Globals';

export type EngineParams = DialogPageProps & Partial<EngineContextValue>;

interface Props {
  engineParams?: EngineParams;
  /** The references last while this stays the same. */
  document?: unknown;
  children: ReactNode;
}

/** Starts a rendering. Inside another one, as a child view in a form, the outer context stays in force. */
export function EngineProvider({ engineParams, document, children }: Props) {
  const isNested = 'quarlStore' in useContext(EngineContext);
  if (!engineParams) return children;
  const content = <OwnDocument document={document}>{children}</OwnDocument>;
  if (isNested) return content;
  return (
    <Rendering engineParams={engineParams} document={document}>
      {content}
    </Rendering>
  );
}

/** Only the document of a page is trusted with forms. A tree that an expression built may hold what a user has stored. */
function OwnDocument({ document, children }: Props) {
  holdFormsOf(document, useContext(EngineContext).scopeManager);
  return children;
}

const Rendering = observer(function Rendering({
  engineParams,
  document,
  children,
}: Props & { engineParams: EngineParams }) {
  const { dialogStore, uiStore } = engineParams;
  // A page may hand over new callbacks at each drawing; that must not draw every node again.
  const latest = useRef(engineParams);
  useLayoutEffect(() => {
    latest.current = engineParams;
  });
  // They outlast the context too, or another document would have every list queried from its start.
  const [callbacks] = useState<PageCallbacks>(() => ({
    onTransition: (...args) => latest.current.onTransition(...args),
    onError: (...args) => latest.current.onError(...args),
  }));

  const context = useMemo(
    (): EngineContextValue => ({
      quarlStore: new QuarlStore(dialogStore, uiStore, new Globals(dialogStore.sessionStore, uiStore)),
      scopeManager: new ScopeManager(),
      ...furtherMembersOf(latest.current),
      ...callbacks,
    }),
    // oxlint-disable-next-line react/exhaustive-deps -- another document, also of a child view, starts with no references
    [dialogStore, uiStore, document, dialogStore.editorDocuments],
  );
  return <EngineContext value={context}>{children}</EngineContext>;
});

const furtherMembersOf = ({ dialogStore: _dialogStore, uiStore: _uiStore, ...further }: EngineParams) => further;
