import type { ComponentType, ReactNode } from 'react';

export interface GridLayoutProps {
  formElements?: readonly ReactNode[];
  onResizeStop?: (viewId: string, width: number, height: number) => void;
}

export interface SingleLayoutProps {
  formElement: ReactNode;
}

export interface TabsLayoutProps {
  labeledFormElements?: readonly { title?: string; childElement: ReactNode }[];
  /** Without it the layout starts on the first tab and keeps the choice itself. */
  activeIndex?: number;
  onChangeTab?: (tab: { i: number }) => void;
}

/** The layouts that a form cannot do without. Every further name that a platform offers is a grid. */
export interface LayoutComponents {
  DEFAULT_LAYOUT: ComponentType<GridLayoutProps>;
  SINGLE: ComponentType<SingleLayoutProps>;
  TABS: ComponentType<TabsLayoutProps>;
}
