import type { LayoutComponents } from '@/quarl/platform/LayoutComponents';

type Layout<Name> = Name extends keyof LayoutComponents
  ? LayoutComponents[Name]
  : LayoutComponents['DEFAULT_LAYOUT'] | undefined;

let layouts: LayoutComponents | undefined;

/** How a form finds the component of its layout without an import. Start-up fills it. */
export const layoutComponentFactory = {
  setLayoutComponentProvider(map: LayoutComponents) {
    layouts = map;
  },

  getLayoutComponent<Name extends string>(name: Name) {
    if (!layouts) throw new Error('No layout component provider set on engine layout component factory');
    return (Object.hasOwn(layouts, name) ? Reflect.get(layouts, name) : undefined) as Layout<Name>;
  },
};
