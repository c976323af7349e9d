/*
 * Draws the settings window from a record that its owner keeps. Each render builds the pages anew
 * from that record and passes them through a context to components that stay the same, which the
 * master and detail then shows. An edit or a step to another page goes the other way: it becomes a
 * path and a value, report() makes a new record of them, and the screen follows once the owner
 * passes that record back in. The cancel action uses the same path, stepping out of the deepest
 * page before it closes the window.
 */
import { createContext, use, useEffect, useRef, useState, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PavMaster, PavMasterDetail } from '@/pav/components';
import { pathText, withValueAt, type Path, type Report, type SettingValue } from '../../settingsRecord';
import { splitProps } from '../../splitProps';
import type { SettingsContent } from '../../types';
import { ModalBox, Toolbar, type ModalBoxProps } from '../ModalBox';
import { Diagnostics } from './Diagnostics';
import { Information } from './Information';
import type { PageProps } from './pages';
import { GeneralModal, Visual } from './Visual';

interface Props extends ModalBoxProps, SettingsContent {
  titleText?: string;
  onClose?: () => void;
}

/**
 * These props are taken out for the pages, and whatever is not named here goes on to ModalBox. A
 * new content prop therefore has to be added to this list as well as to its type, or the pages
 * will not receive it.
 */
export const settingsContentNames = [
  'settings',
  'onSettingsChange',
  'visualTitleText',
  'projectionModeTitleText',
  'orthographicText',
  'perspectiveText',
  'backgroundSettingsTitleText',
  'informationTitleText',
  'informationItems',
  'informationItemKeyAccessor',
  'informationItemValueAccessor',
  'onCopyInformationToClipboard',
  'diagnosticsTitleText',
  'diagnosticsModeTitleText',
  'logTitleText',
  'logListItems',
  'logListIdAccessor',
  'logListMessageAccessor',
  'logListStatusAccessor',
  'logListTimestampAccessor',
  'onClearLog',
  'onCopyLogToClipboard',
] as const;

/**
 * The list of settings pages and the chosen one: side by side on a wide screen, one after the other on a narrow one.
 * Which page shows is part of the record, so a step is reported like an edit, and nothing moves until it comes back.
 */
export function VisualizationSettingsModal({
  isOpen,
  isScreenWide,
  titleText = 'Settings',
  onClose,
  ...others
}: Props) {
  const [content, extraProps] = splitProps(others, settingsContentNames);
  const { settings, onSettingsChange } = content;
  // Each new record starts from the settings of this render. For the path ['visual', 'a', 'value']
  // and true, the owner gets the new record, the text "visual.a.value" and true; without settings
  // the record is built up from an empty object.
  const report: Report = (path, value) => onSettingsChange?.(withValueAt(settings, path, value), pathText(path), value);
  const showPage = (title: string) => report(['currentViewName'], title);

  // A page's back button calls showPage with an empty title, which leads to the list on a narrow
  // screen.
  const pages = getViews(content, report, { isScreenWide, onBackButtonClick: showPage, onCloseButtonClick: onClose });
  const viewNames = [...pages.keys()];
  const views = useLastingViews(viewNames);
  const namedView = settings?.currentViewName ?? '';
  // A narrow screen would otherwise show an empty page without a way out.
  const currentViewName = isScreenWide || pages.has(namedView) ? namedView : '';

  const isMounted = useRef(false);
  // Runs after every render, and the first run only sets the flag, so a page is chosen from the
  // second render on. It happens while the window is open and wide and the record names no page;
  // the name that comes back ends it. The raw name is tested, so an unknown one is left alone.
  useEffect(() => {
    if (isMounted.current && isOpen && isScreenWide && !namedView) showPage(viewNames[0]!);
    isMounted.current = true;
  });

  // Goes one step out at a time. On a narrow screen with the projection open, three calls clear
  // projectionViewName, then currentViewName, and then close the window; on a wide one the second
  // call already closes it.
  const goBack = () => {
    const path = getPathBack(content, currentViewName, isScreenWide);
    if (path) report([path], '');
    else onClose?.();
  };

  const master = {
    currentViewName,
    isScreenWide,
    titleText,
    viewNames,
    onItemClick: showPage,
    onCloseButtonClick: onClose,
  };
  // The caller's extra props come first, so that the ones set here win.
  return (
    <ModalBox
      {...extraProps}
      isOpen={isOpen}
      isScreenWide={isScreenWide}
      titleText={titleText}
      width={640}
      onCancel={goBack}
    >
      {isScreenWide && <Toolbar isRoot title={titleText} onCloseButtonClick={onClose} />}
      <View style={styles.fill}>
        <Drawing value={{ master, pages }}>
          <PavMasterDetail
            currentViewName={currentViewName}
            isScreenWide={isScreenWide}
            masterComponent={Master}
            views={views}
          />
        </Drawing>
      </View>
    </ModalBox>
  );
}

/** The name in the record that the shown page's back button clears, if the page has one. */
function getPathBack(content: SettingsContent, currentViewName: string, isScreenWide?: boolean) {
  // Pages are recognised by their titles, so these defaults have to match those in getViews. A
  // sub-page's name counts only while its own page shows: a diagnosticsViewName left in the record
  // does nothing on the visual page.
  const { settings, visualTitleText = 'Visual', diagnosticsTitleText = 'Diagnostics' } = content;
  if (currentViewName === visualTitleText && settings?.projectionViewName) return 'projectionViewName';
  if (currentViewName === diagnosticsTitleText && settings?.diagnosticsViewName) return 'diagnosticsViewName';
  return currentViewName && !isScreenWide ? 'currentViewName' : undefined;
}

/** The pages by their titles. One that is titled like an earlier one takes its place. */
function getViews(content: SettingsContent, report: Report, page: PageProps) {
  const {
    settings = {},
    visualTitleText = 'Visual',
    projectionModeTitleText = 'Projection Mode',
    informationTitleText = 'Information',
    diagnosticsTitleText = 'Diagnostics',
    diagnosticsModeTitleText = 'Diagnostics Mode',
  } = content;
  // Fixes the whole path and leaves only the value open, for names that sit at a known place in
  // the record.
  const handleValueChangeFor =
    (...path: Path) =>
    (value: SettingValue) =>
      report(path, value);
  // Lets a page report paths relative to its own part of the record. With the prefix 'custom',
  // 'v1', 'settings', a page's ['a', 'value'] becomes ['custom', 'v1', 'settings', 'a', 'value'].
  const handleSettingsChangeFor =
    (...prefix: Path): Report =>
    (path, value) =>
      report([...prefix, ...path], value);

  // A Map keeps the order in which titles were first set, even for one like "2024", and finds no
  // inherited names such as "constructor". Setting a title again keeps its row and changes only
  // the page.
  const pages = new Map<string, ReactElement>();
  pages.set(
    visualTitleText,
    <Visual
      {...page}
      titleText={visualTitleText}
      settings={settings.visual}
      onSettingsChange={handleSettingsChangeFor('visual')}
      currentViewName={settings.projectionViewName}
      onCurrentViewNameChange={handleValueChangeFor('projectionViewName')}
      projectionModeTitleText={projectionModeTitleText}
      projectionMode={{
        settings: settings.projection,
        onProjectionChange: handleSettingsChangeFor('projection'),
        orthographicText: content.orthographicText,
        perspectiveText: content.perspectiveText,
      }}
    />,
  );
  pages.set(
    informationTitleText,
    <Information
      {...page}
      id="Information"
      titleText={informationTitleText}
      items={content.informationItems}
      itemKeyAccessor={content.informationItemKeyAccessor}
      itemValueAccessor={content.informationItemValueAccessor}
      onCopyToClipboardButtonClick={content.onCopyInformationToClipboard}
    />,
  );
  pages.set(
    diagnosticsTitleText,
    <Diagnostics
      {...page}
      titleText={diagnosticsTitleText}
      settings={settings.diagnostics}
      onSettingsChange={handleSettingsChangeFor('diagnostics')}
      currentViewName={settings.diagnosticsViewName}
      onCurrentViewNameChange={handleValueChangeFor('diagnosticsViewName')}
      diagnosticsModeTitleText={diagnosticsModeTitleText}
      log={{
        titleText: content.logTitleText,
        items: content.logListItems,
        idAccessor: content.logListIdAccessor,
        messageAccessor: content.logListMessageAccessor,
        statusAccessor: content.logListStatusAccessor,
        timestampAccessor: content.logListTimestampAccessor,
        onClearLogButtonClick: content.onClearLog,
        onCopyLogToClipboardButtonClick: content.onCopyLogToClipboard,
      }}
    />,
  );
  // The title, or the key when the title is missing or empty, names the page in the list and in
  // currentViewName. Edits are still filed under the key, so a new title does not move the tab's
  // settings.
  for (const [key, tab] of Object.entries(settings.custom ?? {})) {
    const title = tab.title || key;
    const onChange = handleSettingsChangeFor('custom', key, 'settings');
    pages.set(
      title,
      <GeneralModal {...page} id={key} titleText={title} settings={tab.settings} onSettingsChange={onChange} />,
    );
  }
  return pages;
}

interface MasterProps {
  currentViewName: string;
  isScreenWide?: boolean;
  titleText: string;
  viewNames: string[];
  onItemClick: (viewName: string) => void;
  onCloseButtonClick?: () => void;
}

/**
 * The master and detail takes components, and one made anew would mount its page again: a text field would lose its
 * focus at every key. So the components last, and find here what to draw.
 */
const Drawing = createContext<{ master: MasterProps; pages: Map<string, ReactElement> }>(null!);

/**
 * Keeps one component per title for as long as the window is mounted, so a title that goes away
 * and returns gets the same component again. The Map is held in state and filled while rendering;
 * adding to it needs no new render, since the result is read right below.
 */
function useLastingViews(titles: string[]) {
  const [made] = useState(() => new Map<string, () => ReactNode>());
  for (const title of titles) {
    if (!made.has(title))
      made.set(title, function SettingsView() {
        // Looks the page up at the time of drawing, so a lasting component still shows the newest
        // element. For a title without a page it draws nothing.
        return use(Drawing).pages.get(title);
      });
  }
  // An object puts names like "2024" first, so the order of the rows is taken from viewNames
  // instead.
  return Object.fromEntries(titles.map((title) => [title, made.get(title)!]));
}

/**
 * Draws the window's bar only on a narrow screen, as a wide one has it above both list and page.
 * What is left in list goes to PavMaster unchanged.
 */
function Master() {
  const { titleText, onItemClick, onCloseButtonClick, ...list } = use(Drawing).master;
  return (
    <View style={list.isScreenWide ? styles.beside : styles.fill}>
      {!list.isScreenWide && <Toolbar isRoot title={titleText} onCloseButtonClick={onCloseButtonClick} />}
      <PavMaster {...list} onCurrentViewNameChange={onItemClick} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  beside: { flexDirection: 'row' },
});
