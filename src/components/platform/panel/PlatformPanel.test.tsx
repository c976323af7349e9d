/*
 * Tests the panel through what a user meets on the screen: roles, spoken names and reported
 * actions. `show` renders a list view with its tools on and two menu entries, which each test
 * overrides as it needs, and clears the shared mock first. The tap tool remembers for the life of
 * its module that it has instructed, so no test ahead of the last one may press it.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { rootStore } from '@/core/stores/rootStore';
import { BaseTheme } from '@/core/theme/BaseTheme';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { alert } from '@/device/alert';
import { TypeNames } from '@/sdk';
import { PlatformPanel } from './PlatformPanel';

/**
 * Both entries have to require a selection, since the tap tool counts only such entries and
 * appears from two upwards.
 */
const open = new MenuSpec('open', 'D1', 'https://example.com/open.png', 'Open', false, true);
const close = new MenuSpec('close', 'D1', null, 'Close', false, true);
const tap = { id: '#changeDefaultAction', defaultTapActionId: 'open', defaultTapActionLabel: 'Open' };
const onMenuAction = jest.fn();

function show(props: ComponentProps<typeof PlatformPanel>) {
  onMenuAction.mockClear();
  render(
    <PlatformPanel
      showTools
      viewType={TypeNames.ListTypeName}
      menu={[open, close]}
      onMenuAction={onMenuAction}
      {...props}
    />,
  );
}
const press = (name: string, role = 'button') => fireEvent.press(screen.getByRole(role, { name }));

// The label of the current action goes before that of the default one, and '#select' rules the
// default out. A single row action leaves nothing to choose, so the tap tool is gone. Selecting
// belongs to lists, expanding to `showFormTools`, whatever else `xMenu` holds.
test.each([
  { props: { xMenu: [tap] }, tools: ['Tap: Open'] },
  { props: { xMenu: [{ ...tap, currentTapActionId: '#select' }] }, tools: ['Tap: (select)'] },
  { props: { xMenu: [{ ...tap, currentTapActionLabel: 'Close' }] }, tools: ['Tap: Close'] },
  { props: { xMenu: [tap], menu: [open] }, tools: [] },
  { props: { xMenu: [tap], showTools: false, showMenu: true }, tools: ['More actions'] },
  { props: { xMenu: [{ id: '#toggleExpand' }, { id: '#toggleSelectMode' }] }, tools: ['Select several'] },
  {
    props: { xMenu: [{ id: '#toggleExpand' }, { id: '#toggleSelectMode' }], viewType: 'details', showFormTools: true },
    tools: ['Expand view'],
  },
])('the header offers $tools (case %#)', ({ props, tools }) => {
  show(props);
  expect(screen.queryAllByRole('button').map((tool) => tool.props.accessibilityLabel)).toEqual(tools);
});

test("a tool takes the tenant's text colour, which a dark theme needs", () => {
  rootStore.themeStore.setTheme(new BaseTheme({ colors: { fontDefault: '#eeeeee' } }));
  // The expand tool serves here because it passes no `iconStyles`, which would go before the
  // label's colour.
  show({ xMenu: [{ id: '#toggleExpand' }], viewType: 'details', showFormTools: true });
  expect(within(screen.getByRole('button')).getByText(/./, { includeHiddenElements: true })).toHaveStyle({
    color: '#eeeeee',
  });
});

test('the menu reports the chosen entry, and a separator is no choice', () => {
  show({ showMenu: true, menu: [open, MenuSpec.newSeparator(''), close] });
  press('More actions');
  expect(screen.getAllByRole('menuitem')).toHaveLength(2);
  press('Open', 'menuitem');
  // The address in the entry's `icon` comes back as `imageURL`, and its `menuText` as `label`.
  expect(onMenuAction.mock.calls).toMatchObject([[{ id: 'open', dialogId: 'D1', label: 'Open', imageURL: open.icon }]]);
});

test('the tap tool instructs once, then assigns the action without performing it', () => {
  const instruct = jest.spyOn(alert, 'show').mockResolvedValue();
  show({ xMenu: [tap] });
  press('Tap: Open');
  // The menu has a '(select)' row whenever it is open, so its absence shows that the first press
  // brought up the instructions alone.
  expect(screen.queryByText('(select)')).toBeNull();
  // The mocked alert presses nothing by itself: this calls the first button, Continue, which opens
  // the menu.
  act(() => instruct.mock.calls[0]?.[2]?.[0]?.onPress?.());
  press('(default) Open', 'menuitem');
  press('Tap: Open');
  press('Close', 'menuitem');
  expect(instruct).toHaveBeenCalledTimes(1);
  // Both reports carry the id of the tool, with the chosen entry only as `defaultActionId`.
  expect(onMenuAction.mock.calls.flat()).toEqual(
    ['open', 'close'].map((defaultActionId) => ({ id: tap.id, defaultActionId })),
  );
});
