/*
 * Puts the toolkit's controls on one page and keeps the state that they need to respond. `Gallery`
 * holds what concerns the whole page: the open layer and the chosen view. `Choices`, `Rows` and
 * `Surfaces` each keep their own state, so a change in one does not redraw the others. The text
 * styles and icons are listed from what the toolkit exports, not by hand.
 */
import { useState } from 'react';
import { ScrollView, TouchableWithoutFeedback, useWindowDimensions, View } from 'react-native';
import * as Pav from '@/pav/components';
import type { MasterDetailProps } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { pavScreenSize } from '@/pav/components/utilities';
import { icons } from '@/pav/core';
import { Popup } from './Popup';

/**
 * The layers share one state, so at most one of them is open, and opening one closes another.
 */
type Layer = 'modal' | 'panel' | 'sidebar';

/** Every control of the Pav toolkit, with the state that an owner would keep. Only the browser tests open it. */
export function Gallery() {
  // The result is not used, but the call makes the page redraw when the window changes. Without
  // it, `isWide()` below would not be asked again on a resize, and the modal and the master-detail
  // view would keep their old layout.
  useWindowDimensions();
  const isScreenWide = pavScreenSize.isWide();
  // `undefined` means that no layer is open.
  const [layer, setLayer] = useState<Layer>();
  const [viewName, setViewName] = useState('');
  // Serves each way out: the sidebar's change, "Sign out", the shade, and both buttons of the
  // modal. It ignores its arguments, so the sidebar cannot be opened through `onIsOpenChange`.
  const close = () => setLayer(undefined);
  return (
    <View style={{ flex: 1, flexDirection: 'row' }}>
      <Pav.PavSidebar isOpen={layer === 'sidebar'} onIsOpenChange={close}>
        <Pav.PavUserMenu text="Ada">
          <Pav.PavUserMenuItem text="Sign out" onClick={close} />
        </Pav.PavUserMenu>
      </Pav.PavSidebar>
      <View style={{ flex: 1 }}>
        <Pav.PavTopbar pageTitle="Gallery" showMenuButton onMenuPress={() => setLayer('sidebar')} />
        <ScrollView>
          <Pav.PavToolbar position="top">
            <Pav.PavButton appearance="contained" text="Modal" onPress={() => setLayer('modal')} />
            <Pav.PavButton iconName="open" text="Panel" onPress={() => setLayer('panel')} style={{ margin: 8 }} />
            <Popup />
          </Pav.PavToolbar>
          <Choices />
          <View style={{ height: 240 }}>
            <Pav.PavMasterDetail
              currentViewName={viewName}
              isScreenWide={isScreenWide}
              onCurrentViewNameChange={setViewName}
              views={views}
            />
          </View>
          <Rows />
          <Surfaces />
          {Object.entries(textStyles).map(([name, TextStyle]) => (
            <TextStyle key={name}>{name}</TextStyle>
          ))}
          <View testID="icons" style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
            {Object.keys(icons).map((name) => (
              <Pav.PavIcon key={name} testID={name} iconName={name} fill="black" />
            ))}
          </View>
        </ScrollView>
      </View>
      <TouchableWithoutFeedback onPress={close}>
        <Pav.PavOverlay isOpen={layer === 'panel'} aria-label="shade" role="button" />
      </TouchableWithoutFeedback>
      <Pav.PavCoverPanel testID="cover panel" isOpen={layer === 'panel'}>
        <Pav.PavMenuItem item={{ text: 'Export', iconName: 'export', children: [{ text: 'As a picture' }] }} />
      </Pav.PavCoverPanel>
      <Pav.PavModal
        isContentPadded
        isOpen={layer === 'modal'}
        isScreenWide={isScreenWide}
        onCancel={close}
        onSubmit={close}
        titleText="Report"
      >
        <Field label="Finding" />
      </Pav.PavModal>
    </View>
  );
}

/**
 * Takes each export whose name begins with `PavText`, so a new text style shows up here without a
 * change to the page. The cast gives them all the props of `PavTextTitle`, so an export with this
 * prefix must be a component that can be drawn with text alone.
 */
const textStyles = Object.fromEntries(Object.entries(Pav).filter(([name]) => name.startsWith('PavText'))) as Record<
  string,
  typeof Pav.PavTextTitle
>;

/**
 * Keeps its own text, so the fields "Finding" and "Note" do not affect each other.
 */
function Field({ label }: { label: string }) {
  const [text, setText] = useState('');
  // The label is part of the button's name, which tells the clear buttons of two fields apart:
  // "Clear Finding" and "Clear Note".
  const iconProps = { iconName: 'close', 'aria-label': `Clear ${label}`, onPress: () => setText('') };
  return (
    <Pav.PavInput label={label} value={text} onValueChange={setText} iconProps={iconProps} style={{ margin: 8 }} />
  );
}

/**
 * The keys are the names that `viewName` can take. The functions stand outside `Gallery` so that
 * they stay the same from one drawing to the next; React takes a new function for a new component
 * and would drop the text typed into "Note".
 */
const views = {
  About: () => <Pav.PavSimpleProperty name="Version" value="1.0" />,
  Notes: ({ isScreenWide, onCurrentViewNameChange }: MasterDetailProps) => (
    <>
      {!isScreenWide && <Pav.PavIconButton iconName="arrow-left" onPress={() => onCurrentViewNameChange?.('')} />}
      <Field label="Note" />
    </>
  ),
};

/**
 * The depths 0 to 29, which the picker shows as "0 m" to "29 m".
 */
const depths = Array.from({ length: 30 }, (_, metres) => metres);

function Choices() {
  // Typed `unknown` so that the setter accepts whatever value a choice hands back; from the 0
  // alone, TypeScript would infer `number`.
  const [depth, setDepth] = useState<unknown>(0);
  const [isPerspective, setIsPerspective] = useState<unknown>(false);
  // One state drives both "Shadows" toggles and the "Light" switch, so changing one of them
  // changes all three.
  const [isOn, setIsOn] = useState(true);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={{ padding: 16 }}>
      <Pav.PavPickerList label="Depth" title="Choose a depth" value={depth} onValueChange={setDepth}>
        {depths.map((metres) => (
          <Pav.PavPickerChoice key={metres} text={`${metres} m`} value={metres} />
        ))}
      </Pav.PavPickerList>
      <Pav.PavRadioGroup value={isPerspective} onValueChange={setIsPerspective}>
        <Pav.PavRadioButton text="Orthographic" value={false} />
        <Pav.PavRadioButton text="Perspective" value />
      </Pav.PavRadioGroup>
      <Pav.PavToggleCore text="Shadows" isActive={isOn} onIsActiveChange={setIsOn} />
      <Pav.PavExpander headerText="More" isOpen={isOpen} onIsOpenChange={setIsOpen}>
        <Pav.PavToggleCore toggleType="switch" text="Shadows" isActive={isOn} onIsActiveChange={setIsOn} />
        <Pav.PavSwitch aria-label="Light" isOn={isOn} onIsOnChange={setIsOn} />
      </Pav.PavExpander>
    </View>
  );
}

/**
 * The keys are those that the accessors of the list in `Rows` name, and the `id` is also what a
 * selection holds.
 */
const parts = [
  { id: 'P-101', name: 'Pump', icon: 'gear' },
  { id: 'T-7', name: 'Tank', icon: 'database' },
];

function Rows() {
  // Begins with the tank chosen. Choosing the pump as well makes the "Chosen" property read both
  // ids, joined by a comma, and the trash action empties it.
  const [ids, setIds] = useState<(number | string)[]>(['T-7']);
  return (
    <>
      <View style={{ height: 144 }}>
        <Pav.PavList
          items={parts}
          idAccessor="id"
          iconAccessor="icon"
          primaryTextAccessor="name"
          secondaryTextAccessor="id"
          isMultiselectActive
          selectedIds={ids}
          onSelectedIdsChange={setIds}
        />
      </View>
      <Pav.PavListItemAction iconName="trash" action={() => setIds([])} />
      <Pav.PavPropertySection
        name="Pump"
        isCollapsible
        data={{ Flow: '12 l/s', Maker: 'A name too long for the line that it is given' }}
      />
      <Pav.PavPropertyGrid>
        <Pav.PavProperty name="Chosen" value={ids.join(', ')} />
      </Pav.PavPropertyGrid>
    </>
  );
}

function Surfaces() {
  // The toggle in the floating toolbar opens and closes the icon panel beside it, so both read
  // this state.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={{ height: 640, flexDirection: 'row', backgroundColor: neutralScale[4] }}>
      <Pav.PavIconPanel isOpen={isOpen} style={{ overflow: 'hidden' }}>
        <Pav.PavListItem iconAccessor={() => 'home'} primaryTextAccessor={() => 'Home'} />
      </Pav.PavIconPanel>
      <View style={{ flex: 1 }}>
        <Pav.PavProgressBar aria-label="Loading" isIndeterminate />
        <Pav.PavCameraViewFinder />
        <Pav.PavFloatingToolbar theme="dark" style={{ top: 12 }}>
          <Pav.PavToggleIconButton theme="dark" iconName="expand" isActive={isOpen} onIsActiveChange={setIsOpen} />
          <Pav.PavIconButton theme="dark" iconName="delete-plane" fill="white" />
        </Pav.PavFloatingToolbar>
      </View>
    </View>
  );
}
