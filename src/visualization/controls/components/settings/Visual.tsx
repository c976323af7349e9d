/*
 * Builds the tab of visual settings with its projection sub-page, and the page of a custom tab
 * from the same settings list. No state is kept here: a control reports a path and a value, and
 * the owner sends back a changed record. The list reports paths from the root of its settings, the
 * projection page reports paths from the projection record, and each has its own callback.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { PavIconButton, PavPickerChoice, PavRadioButton, PavRadioGroup } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import type { Path, Report, Setting, Settings, SettingValue, VisualizationSettings } from '../../settingsRecord';
import { Page, SlidingPages, SubBar, type PageProps } from './pages';
import { VisualizationSettingsItem } from './VisualizationSettingsItem';

interface ListProps {
  settings?: Settings;
  onSettingsChange: Report;
}

/**
 * `onProjectionChange` is separate from `onSettingsChange` because its paths start inside the
 * projection record.
 */
interface ProjectionProps {
  settings?: VisualizationSettings['projection'];
  onProjectionChange: Report;
  orthographicText?: string;
  perspectiveText?: string;
}

interface Props extends PageProps, ListProps {
  currentViewName?: string;
  onCurrentViewNameChange: (viewName: string) => void;
  projectionModeTitleText: string;
  projectionMode: ProjectionProps;
}

/** The looks of the model, with the projection on a sub-page. */
export function Visual(props: Props) {
  // The sub-page gets its page properties one by one. Spreading `props` after `projectionMode`
  // would replace the projection's `settings` with the record of the list.
  const {
    currentViewName,
    onCurrentViewNameChange,
    projectionModeTitleText,
    projectionMode,
    isScreenWide,
    onCloseButtonClick,
  } = props;
  return (
    <SlidingPages
      currentViewName={currentViewName}
      root={<VisualRoot {...props} />}
      subPageName={projectionModeTitleText}
      subPage={
        <ProjectionMode
          {...projectionMode}
          titleText={projectionModeTitleText}
          isScreenWide={isScreenWide}
          onBackButtonClick={onCurrentViewNameChange}
          onCloseButtonClick={onCloseButtonClick}
        />
      }
    />
  );
}

function VisualRoot({ settings, onSettingsChange, onCurrentViewNameChange, projectionModeTitleText, ...page }: Props) {
  // The gear sends the title text, which is also the sub-page's name in `Visual`.
  return (
    <Page {...page}>
      <SubBar text={projectionModeTitleText}>
        <PavIconButton
          aria-label={projectionModeTitleText}
          iconName="gear"
          onPress={() => onCurrentViewNameChange(projectionModeTitleText)}
        />
      </SubBar>
      <SettingsList settings={settings} onSettingsChange={onSettingsChange} />
    </Page>
  );
}

/** The page of a custom tab. */
export function GeneralModal({ settings, onSettingsChange, ...page }: PageProps & ListProps) {
  return (
    <Page {...page}>
      <SettingsList settings={settings} onSettingsChange={onSettingsChange} />
    </Page>
  );
}

function ProjectionMode({
  settings,
  onProjectionChange,
  orthographicText = 'Orthographic',
  perspectiveText = 'Perspective',
  ...page
}: PageProps & ProjectionProps) {
  // A missing projection record counts as false and selects the perspective button. `Boolean`
  // brings the group's value to the type that the record holds.
  return (
    <Page {...page} isSubPage>
      <PavRadioGroup
        value={settings?.isOrthographic?.value ?? false}
        onValueChange={(value) => onProjectionChange(['isOrthographic', 'value'], Boolean(value))}
        style={styles.inset}
      >
        <PavRadioButton text={orthographicText} value={true} />
        <PavRadioButton text={perspectiveText} value={false} />
      </PavRadioGroup>
    </Page>
  );
}

function SettingsList({ settings = {}, onSettingsChange }: ListProps) {
  // Picks the fields by hand, so that a setting's own `children` array is not spread into the item
  // as React children. `place` is where the setting sits in the record.
  const propsOf = ({ type, labelText, isDisabled, value }: Setting, ...place: Path) => ({
    type,
    labelText,
    isDisabled,
    value,
    // The path ends at the setting's value: a child made with place 'grid', 'children', 2 reports
    // ['grid', 'children', 2, 'value'].
    onValueChange: (newValue: SettingValue) => onSettingsChange([...place, 'value'], newValue),
  });

  // The index is both the React key and a step of the reported path, so the children must be drawn
  // in the record's order, without filtering or sorting. Nesting ends here: a drop-down child gets
  // its choices, and children of other types get no content.
  const getChildren = (key: string, children: readonly Setting[] = []) =>
    children.map((child, index) => (
      <VisualizationSettingsItem key={index} {...propsOf(child, key, 'children', index)}>
        {child.type === 'dropdown' &&
          child.children?.map((choice, place) => (
            <PavPickerChoice key={place} text={choice.labelText} value={choice.value} />
          ))}
      </VisualizationSettingsItem>
    ));

  // A top-level setting without a type is a switch that is off, whereas an untyped child falls
  // back to the item's own default, a text field. Only an expander passes its children on.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.inset}>
      {Object.entries(settings).map(([key, setting]) => (
        <VisualizationSettingsItem
          key={key}
          {...propsOf(setting, key)}
          type={setting.type ?? 'boolean'}
          value={setting.value ?? false}
        >
          {setting.type === 'expander' && getChildren(key, setting.children)}
        </VisualizationSettingsItem>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ inset: { paddingHorizontal: layoutVariables.marginM } });
