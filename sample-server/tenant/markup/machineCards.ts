/*
 * Shows the equipment as a list and a detail dialog that are drawn from markup instead of a
 * standard layout. Opening a row passes that same row object to the detail dialog. Both use the
 * fields of the ordinary equipment dialogs, and both offer the action to edit the screen. The two
 * markup texts begin with the same definitions, so colour, style and state icon are kept in one
 * place.
 */
import { action, details, list, open, type Row, rowAction } from '../../declare';
import type { PlantData } from '../createPlantData';
import { equipmentFields as fields } from '../equipment';
import { editScreen } from './editScreen';

/** The equipment in the tenant's own Yarrow layouts. */
export const machineCards = (data: PlantData) =>
  list({
    name: 'MachineCards',
    title: 'Machine Cards',
    fields,
    // Gives the shared array itself, with no filter, so machines that are out of service appear
    // too.
    rows: () => data.equipment,
    defaultActionId: 'open',
    actions: [rowAction('open', 'Open', (row) => open(machineCard(row))), action('#search', 'Search/Sort'), editScreen],
    view: { yarrowMarkup: listMarkup },
  });

const machineCard = (row: Row) =>
  details({
    name: 'MachineCard',
    title: 'Machine Card',
    fields,
    row,
    actions: [editScreen],
    view: { yarrowMarkup: detailMarkup },
  });

/**
 * A fragment without a root of its own, placed inside the root element of both texts. It must
 * stand above them, because the templates read it as soon as the module loads. The "State" layout
 * picks the icon by "isInService": a green check for P-101, a red alert for G-500.
 */
const definitions = `
  <const name="accent">#004E72</const>
  <style name="Quiet" color="dimGrey" font-size="13" />
  <layout name="State">
    <when property="isInService">
      <image src="icon:check-circle" width="24" color="seaGreen" />
      <else><image src="icon:alert-circle" width="24" color="fireBrick" /></else>
    </when>
  </layout>`;

/**
 * The row marked as header holds the logo and the search button, whose action id must match one in
 * the list's actions. The second row describes a machine, and its property names have to be keys
 * of the equipment fields.
 */
const listMarkup = `<yarrow>${definitions}
  <list>
    <row qualifier="header" padding="12" align-items="center" justify-content="space-between" background-color="aliceBlue">
      <image src="res:logo.png" width="120" height="30" />
      <button action="#search" description="Find a machine" color="{accent}"><image src="icon:magnify" width="24" /></button>
    </row>
    <row padding="12" gap="12" align-items="center" border-bottom-width="1" border-color="lightGrey">
      <include layout="State" />
      <box width="fill" gap="2">
        <property name="name" bold="true" />
        <property name="plant" style="Quiet" />
      </box>
      <property name="number" width="60" text-align="right" color="{accent}" />
    </row>
  </list>
</yarrow>`;

/**
 * Labels name a property instead of holding text, so a field that is renamed as a key must be
 * changed in both its label and its property element here.
 */
const detailMarkup = `<yarrow>${definitions}
  <detail font-size="16">
    <row qualifier="header" padding="12" gap="12" align-items="center" background-color="aliceBlue">
      <include layout="State" />
      <property name="number" width="fill" bold="true" font-size="20" color="{accent}" />
      <image src="res:logo.png" width="120" height="30" />
    </row>
    <box margin="12" padding="12" gap="6" border-width="1" border-color="lightGrey" border-radius="8">
      <label property="name" style="Quiet" />
      <property name="name" font-size="18" />
      <label property="plant" style="Quiet" />
      <property name="plant" />
      <row gap="12">
        <box width="fill" gap="6"><label property="installed" style="Quiet" /><property name="installed" /></box>
        <box width="fill" gap="6">
          <label property="runningHours" style="Quiet" text-align="right" />
          <property name="runningHours" text-align="right" />
        </box>
      </row>
    </box>
  </detail>
</yarrow>`;
