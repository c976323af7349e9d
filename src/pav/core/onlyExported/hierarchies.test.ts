/*
 * Checks the menu, nested list and tree cores as plain functions, with no component rendered. A
 * case pairs a title and a call with what it should return, under `gives`, and the callback calls
 * it should cause, in order, under `tells`. The callbacks are made by `tell`, which records its
 * name and the arguments it gets. The menu cases share three fixed levels, the root, inside File
 * and inside Formats, so that going down from one can be compared with going back from the next.
 */
import { e, tell, testCases } from '@test/fixtures/coreCases';
import {
  pavMenuCore as menu,
  pavMenuPageCore as page,
  pavNestedListChildItemCore,
  pavNestedListCore,
  pavNestedListItemCore as row,
  pavTreeItemCore,
  pavTreeListCore,
} from '..';
import type { MenuItem } from '../logic/menus';
import type { MenuLevel } from './menus';

const picture = { text: 'Picture', action: tell('picture'), children: [] };
const formats = { text: 'Formats', children: [picture] };
const file = { text: 'File', children: [formats, picture] };
const root = { ancestorStack: [], items: [file] };
/**
 * A level further down keeps the stack above it and adds the items just left with the chosen text,
 * the same shape that handleItemSelect builds and handleGoBackClick takes apart.
 */
const inFile = { ancestorStack: [{ items: [file], text: 'File' }], items: file.children };
const inFormats = {
  ancestorStack: [...inFile.ancestorStack, { items: file.children, text: 'Formats' }],
  items: [picture],
};

/**
 * The page gets its props from the menu core itself, so these cases also cover the order in which
 * a page change is reported and carried out.
 */
const propsAt = (payload: MenuLevel) =>
  menu.getTransitionPageProps({
    props: { actionArguments: ['P-101'], onPageChange: tell('page') },
    transition: { payload, goBack: tell('back'), goForward: tell('forward'), reset: tell('reset') },
  });
const choose = (level: MenuLevel, item: MenuItem) => page.handleItemSelect({ props: propsAt(level), item, e });

/**
 * The branch keeps its children under `parts`, not `children`, which lets the cases tell the
 * accessor apart from the fixed field name.
 */
const [leaf, branch] = [{ name: 'Pump' }, { name: 'Hall', parts: [{}] }];
/**
 * Unless `more` sets `isCollapsible`, no fold is reported, so a click on an item with children
 * then tells nothing at all.
 */
const click = (item: object, more: object) =>
  row.handleContentClick({
    props: { item, index: 3, onSelectedItemChange: tell('select'), onIsCollapsedChange: tell('fold'), ...more },
  });

// The first heights are one row, 48, and two items plus the way back, 3 times 48 = 144. In the
// tree case an equal copy stands before the changed item, so a search by value would replace index
// 0 and give [branch, leaf] instead.
testCases([
  [
    'a sub menu is one row higher than its items',
    () => [root, inFile].map((payload) => menu.getTransitionStyle({ transition: { payload } }).height),
    { gives: [48, 144] },
  ],
  [
    'going down is told before it is done',
    () => choose(inFile, formats),
    { tells: [['page', inFormats], ['forward', inFormats], ['stopped']] },
  ],
  [
    'going back takes one level off',
    () => page.handleGoBackClick({ props: propsAt(inFormats), e }),
    { tells: [['page', inFile], ['back', inFile], ['stopped']] },
  ],
  [
    'the way back is named after the last item chosen',
    () => page.getGoBackText({ props: inFormats }),
    { gives: 'Formats' },
  ],
  [
    'an action in a sub menu returns to the root',
    () => choose(inFile, picture),
    { tells: [['picture', 'P-101', e], ['reset']] },
  ],
  ['one on the root page does not', () => choose(root, picture), { tells: [['picture', 'P-101', e]] }],
  [
    'one flag is reversed',
    () => pavNestedListCore.handleIsCollapsedChange({ state: { collapsedList: [true, true] }, index: 1 }),
    { gives: { collapsedList: [true, false] } },
  ],
  [
    'a row without children is selected and folded',
    () => click(leaf, { isCollapsible: true }),
    {
      tells: [
        ['select', leaf],
        ['fold', 3],
      ],
    },
  ],
  [
    'one with children is only folded',
    () => click(branch, { isCollapsible: true, childrenAccessor: 'parts' }),
    { tells: [['fold', 3]] },
  ],
  ['without an accessor the field "children" decides the click', () => click(file, {}), {}],
  ['but it is not listed', () => row.getChildren({ props: { item: file } }), { gives: [] }],
  [
    'and it alone decides the chevron',
    () =>
      [branch, file].map((item) =>
        row.getIsGlyphVisible({ props: { item, isCollapsible: true, childrenAccessor: 'parts' } }),
      ),
    { gives: [false, true] },
  ],
  [
    'only a collapsible row hides its children',
    () =>
      [true, false].map(
        (isCollapsible) => row.getChildrenStyle({ props: { isCollapsed: true, isCollapsible } }).height,
      ),
    { gives: ['0', 'auto'] },
  ],
  [
    'an equal record is not the selected one',
    () =>
      [leaf, { ...leaf }, undefined].map(
        (item) =>
          pavNestedListChildItemCore.getClassMap({ props: { item, selectedItem: item && leaf } })[
            'pav-nested-list-child-item--active'
          ],
      ),
    { gives: [true, false, false] },
  ],
  [
    'a tree replaces the very item that changed',
    () =>
      pavTreeListCore.handleItemChange({
        props: { items: [{ ...leaf }, leaf], onItemsChange: tell('items') },
        previousItem: leaf,
        item: branch,
      }),
    { tells: [['items', [leaf, branch]]] },
  ],
  [
    'a tree item tells what it is and what it was',
    () => pavTreeItemCore.handleItemChange({ props: { item: leaf, onItemChange: tell('item') }, item: branch }),
    { tells: [['item', branch, leaf]] },
  ],
]);
