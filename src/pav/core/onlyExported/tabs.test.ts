import { e, tell, testCases } from '@test/fixtures/coreCases';
import {
  pavCardContentBasicCore as content,
  pavCardCore as card,
  pavProgressBarCore,
  pavScrollViewerCore,
  pavSpinnerCore,
  pavStackPanelCore,
  pavTabCore,
  pavTabsCore as bar,
  pavToolbarCore,
  pavWizardCore as wizard,
} from '..';
import { getTabWidth } from './tabs';

// Measured as a phone does, each is 76 wide: with the overflow button they need 132, 208 and 284.
const tabs = [{ name: 'Pumps' }, { name: 'Pipes' }, { name: 'Tanks' }];
const groupsOf = (width: number, activeTabName?: string) =>
  bar.getUpdatedTabGroups({ props: { activeTabName, onActiveTabNameChange: tell('tab') }, tabs, width });
function namesIn({ visible, overflow }: ReturnType<typeof groupsOf>) {
  return [...visible.map(({ name }) => name), '|', ...overflow.map(({ text }) => text)].join(' ');
}

function walkFrom(step: string, ids = ['a', 'b', 'c']) {
  const context = { props: { step, onStepChange: tell('step') }, steps: ids.map((stepId) => ({ stepId })) };
  wizard.handlePreviousButtonClick(context);
  wizard.handleNextButtonClick(context);
  return [wizard.getCurrentStepText(context), wizard.getIsOnFirst(context), wizard.getIsOnFinal(context)];
}

const setIn = (classMap: object) => Object.entries(classMap).flatMap(([name, isSet]) => (isSet ? [name] : []));
const item = { name: 'Pump' };

testCases([
  [
    'a long name is cut to 16',
    () => [16, 17].map((length) => bar.getTruncatedName({ name: 'x'.repeat(length) }).slice(14)),
    { gives: ['xx', 'x…'] },
  ],
  ['and measured as it is shown', () => getTabWidth({ name: 'x'.repeat(40) }), { gives: 173 }],
  [
    'tabs fit with room to spare',
    () => [285, 284].map((width) => namesIn(groupsOf(width))),
    { gives: ['Pumps Pipes Tanks |', 'Pumps Pipes | TANKS'] },
  ],
  [
    'the active tab displaces the last that fits',
    () => namesIn(groupsOf(284, 'Tanks')),
    { gives: 'Pumps Tanks | PIPES' },
  ],
  ['it is shown also where none fits', () => namesIn(groupsOf(10, 'Pipes')), { gives: 'Pipes | PUMPS TANKS' }],
  ['no tabs make no groups', () => namesIn(bar.getUpdatedTabGroups({ width: 10 })), { gives: '|' }],
  ['an entry of the menu chooses its tab', () => groupsOf(284).overflow[0]!.action(), { tells: [['tab', 'Tanks']] }],
  [
    'an unknown name makes the first tab active',
    () => bar.getActiveTab({ props: { activeTabName: 'Gone' }, tabs }),
    { gives: tabs[0] },
  ],
  [
    'the active tab is told again only if it has no name',
    () =>
      ['Pumps', ''].forEach((name) =>
        bar.handleTabClick({ props: { activeTabName: name, onActiveTabNameChange: tell('tab') }, tab: { name } }),
      ),
    { tells: [['tab', '']] },
  ],
  ['a page without a name is hidden', () => pavTabCore.getStyle({}), { gives: { display: 'none' } }],
  [
    'a step in the middle',
    () => walkFrom('b'),
    {
      gives: ['&nbsp;2&nbsp;', false, false],
      tells: [
        ['step', 'a'],
        ['step', 'c'],
      ],
    },
  ],
  ['the final step', () => walkFrom('c'), { gives: ['&nbsp;3&nbsp;', false, true], tells: [['step', 'b']] }],
  ['an unknown step', () => walkFrom('z'), { gives: ['&nbsp;0&nbsp;', true, false], tells: [['step', 'b']] }],
  ['an unknown step beside a single one', () => walkFrom('z', ['a']), { gives: ['&nbsp;0&nbsp;', true, false] }],
  [
    "a card's button needs a text and a callback",
    () =>
      [card.getIsActionButton1Visible, card.getIsActionButton2Visible].map((get) =>
        get({ props: { actionButton1Text: 'Open', actionButton2Text: 'Share', onActionButton2Click: tell('two') } }),
      ),
    { gives: [false, true] },
  ],
  [
    'its click is none on the card',
    () =>
      card.handleActionButton2Click({
        props: { item, onActionButton1Click: tell('one'), onActionButton2Click: tell('two') },
        e,
      }),
    { tells: [['two', item], ['prevented'], ['stopped']] },
  ],
  [
    'each line has its accessor',
    () =>
      [
        content.getRightTextLine2Text,
        content.getLeftTextLine2Text,
        content.getIsRightTextLine2Visible,
        content.getIsIconsVisible,
      ].map((get) => get({ props: { item, rightTextLine2TextAccessor: 'name', icon3Action: tell('icon') } })),
    { gives: ['Pump', '', true, true] },
  ],
  [
    'progress is whole and within its limits',
    () => [-5, 37.5, 180].map((value) => pavProgressBarCore.getFillStyle({ props: { value } }).transform),
    { gives: ['translateX(-50%) scaleX(0)', 'translateX(-31%) scaleX(0.38)', 'translateX(0%) scaleX(1)'] },
  ],
  [
    'the classes without props',
    () =>
      [pavSpinnerCore, pavStackPanelCore, pavToolbarCore, pavScrollViewerCore].flatMap((core) =>
        setIn(core.getClassMap({})),
      ),
    {
      gives: [
        'pav-spinner--medium',
        'pav-stack-panel--vertical',
        'pav-scroll-viewer--horizontal-auto',
        'pav-scroll-viewer--vertical-auto',
      ],
    },
  ],
  [
    'the classes for unknown values',
    () =>
      [pavSpinnerCore, pavStackPanelCore, pavScrollViewerCore].flatMap((core) =>
        setIn(
          core.getClassMap({
            props: {
              size: 'x',
              orientation: 'x',
              horizontalScrollBarVisibility: 'x',
              verticalScrollBarVisibility: 'hidden',
            },
          }),
        ),
      ),
    { gives: ['pav-spinner--auto', 'pav-scroll-viewer--vertical-hidden'] },
  ],
]);
