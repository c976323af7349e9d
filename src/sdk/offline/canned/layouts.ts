/** For a phone, and for larger screens. */
type Sizes = Record<string, [small: number, large: number]>;

/**
 * The first number of a pair goes out with the qualifier small, the second with medium,large.
 * margin2 thus becomes 6 and 12 under one name, and a layout writes {margin2} without knowing the
 * screen.
 */
const SIZES: Sizes = {
  h1: [24, 32],
  h2: [20, 26],
  h3: [17, 22],
  h4: [15, 18],
  h5: [13, 16],
  p: [12, 14],
  margin: [4, 8],
  margin2: [6, 12],
  margin2x: [8, 16],
  margin3: [12, 24],
};

/**
 * Both layouts get these. A name in single braces in a layout has to be a key here, in the sizes
 * or in the constants added for that layout, as yarrow() writes out the definitions but does not
 * look into the layout.
 */
const CONSTANTS = {
  headerColor: '#1f5c4a',
  headerTextColor: '#ffffff',
  footerColor: '#263238',
  footerTextColor: '#ffffff',
  pageColor: '#ffffff',
  textColor: '#212121',
  quietColor: '#616161',
  lineColor: '#d5d9dc',
  accentColor: '#00796b',
  favoriteColor: '#f9a825',
  workPackageLabel: 'Work Package',
  disciplineLabel: 'Discipline',
  createdLabel: 'Created',
  updatedLabel: 'Updated',
  searchLabel: 'Search',
  scanLabel: 'Scan',
  favoritesLabel: 'Favorites',
  registerLabel: 'Register',
  cancelLabel: 'Cancel',
  session: '',
};

/**
 * Spread after CONSTANTS, so a key that stood in both would take its value from here.
 */
const OBSERVATION_CONSTANTS = {
  frameColor: '#b0bec5',
  boxColor: '#f5f7f8',
  titleColor: '#102a23',
  fileColor: '#00796b',
  selectedColor: '#dcedea',
  disabledColor: '#9e9e9e',
  errorColor: '#c62828',
  warningColor: '#ef6c00',
  documentsLabel: 'Documents',
  tagsLabel: 'Tags',
  observationLabel: 'Field Observation',
  titleLabel: 'Title',
  detailsLabel: 'Details',
  revisionLabel: 'Revision',
  openFileLabel: 'Open Latest File',
  uploadLabel: 'Upload Image',
  saveLabel: 'Save',
  continueLabel: 'Continue',
};

/**
 * Goes into the layouts through a template literal while the module loads, so it has to be
 * declared above them.
 */
const LOGO = '<image src="res:logo.png" width="152" height="47" resizeMode="contain" />';

/**
 * The call can stand above yarrow() because function declarations are hoisted. The action of the
 * image has the id of a menu entry in the dialog that carries this markup. The size h6 is defined
 * for this layout alone.
 */
export const observationMarkup = yarrow(
  { ...CONSTANTS, ...OBSERVATION_CONSTANTS },
  { ...SIZES, h6: [11, 13] },
  `<detail background-color="{pageColor}">
    <row qualifier="header" padding="{margin2}" background-color="{headerColor}">${LOGO}</row>
    <row margin="{margin3}" padding="{margin2x}" align-items="center" border-width="1" border-color="{frameColor}" background-color="{boxColor}">
      <box width="fill" gap="{margin}">
        <property name="Name" bold="true" font-size="{h3}" color="{titleColor}" />
        <property name="Description" font-size="{h5}" color="{textColor}" />
      </box>
      <image src="icon:file" width="40" color="{fileColor}" action="alias_OpenLatestFile" description="{openFileLabel}" />
    </row>
  </detail>`,
);

/**
 * Header and rows share the widths 30, 20, 25 and 25%, so that the labels stand above their
 * values; change them in pairs. The last column of a row is itself a row, so that the star fits
 * beside the date.
 */
export const workPackagesMarkup = yarrow(
  CONSTANTS,
  SIZES,
  `<list background-color="{pageColor}">
    <box qualifier="header" padding="{margin2}" gap="{margin}" background-color="{headerColor}" color="{headerTextColor}" font-size="{h5}">
      ${LOGO}
      <row>
        <text width="30%">{workPackageLabel}</text>
        <text width="20%">{disciplineLabel}</text>
        <text width="25%">{createdLabel}</text>
        <text width="25%">{updatedLabel}</text>
      </row>
    </box>
    <box padding="{margin2}" gap="{margin}" border-bottom-width="1" border-color="{lineColor}" color="{textColor}" font-size="{p}">
      <row>
        <property name="Name" width="30%" bold="true" />
        <property name="Disciplines" width="20%" />
        <property name="Creation_Date" width="25%" />
        <row width="25%">
          <property name="Last_Update_Date" width="fill" />
          <when property="Id" equals="{session}"><image src="icon:star" width="16" color="{favoriteColor}" /></when>
        </row>
      </row>
      <property name="Description" color="{quietColor}" />
    </box>
    <row qualifier="footer" background-color="{footerColor}">
      <button action="#search" style="Buttons"><image src="icon:magnify" width="24" /><text>{searchLabel}</text></button>
      <button action="alias_Scan" style="Buttons"><image src="icon:barcode-scan" width="24" /><text>{scanLabel}</text></button>
      <box style="Buttons"><image src="icon:star" width="24" /><text>{favoritesLabel}</text></box>
    </row>
  </list>`,
);

/** The server ends the lines of a layout with carriage returns. */
function yarrow(constants: Record<string, string>, sizes: Sizes, layout: string) {
  // h1: [24, 32] yields two const lines, 24 for small and 32 for medium,large. Values go in
  // unescaped, so they must hold no markup characters. The layout is split at its line feeds and
  // joined again with carriage returns; otherwise one answer would mix both kinds of line end.
  return [
    '<yarrow>',
    ...Object.entries(constants).map(([name, value]) => `  <const name="${name}">${value}</const>`),
    ...Object.entries(sizes).flatMap(([name, [small, large]]) => [
      `  <const name="${name}" qualifier="small">${small}</const>`,
      `  <const name="${name}" qualifier="medium,large">${large}</const>`,
    ]),
    '  <style name="Buttons" width="33.3%" padding="{margin2}" align-items="center" color="{footerTextColor}" />',
    ...`  ${layout}`.split('\n'),
    '</yarrow>',
  ].join('\r');
}
