import { useEffect, useRef, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PavTextBodyOne, PavTextSubheader, PavTransition } from '@/pav/components';
import { layoutVariables, lightThemeVariables } from '@/pav/components/themes';
import { Toolbar } from '../ModalBox';

export interface PageProps {
  id?: string;
  titleText?: string;
  isScreenWide?: boolean;
  /** Gets the name of the page to go back to, which is empty. */
  onBackButtonClick?: (viewName: '') => void;
  onCloseButtonClick?: () => void;
}

/** A page of the settings. On a wide screen the window's bar and list stand beside it, so only a sub-page has a bar. */
export function Page({
  id,
  titleText,
  isScreenWide,
  isSubPage,
  onBackButtonClick,
  onCloseButtonClick,
  children,
}: PageProps & { isSubPage?: boolean; children: ReactNode }) {
  return (
    <View id={id} style={styles.page}>
      {(isSubPage || !isScreenWide) && (
        <Toolbar
          title={titleText}
          hideCloseButton={isScreenWide}
          onBackButtonClick={() => onBackButtonClick?.('')}
          onCloseButtonClick={onCloseButtonClick}
        />
      )}
      {children}
    </View>
  );
}

/** A bar in a page: a text, and controls at the right end. */
export function SubBar({ text, children }: { text?: string; children: ReactNode }) {
  return (
    <View style={styles.subBar}>
      <PavTextSubheader numberOfLines={1} style={styles.subBarText}>
        {text}
      </PavTextSubheader>
      {children}
    </View>
  );
}

interface SlidingPagesProps {
  /** Empty for the root page. */
  currentViewName?: string;
  root: ReactElement;
  subPageName: string;
  subPage: ReactElement;
}

/** Slides between a page and its sub-page as the name changes. */
export function SlidingPages({ currentViewName = '', root, subPageName, subPage }: SlidingPagesProps) {
  const transition = useRef<PavTransition>(null);
  const previousName = useRef(currentViewName);
  useEffect(() => {
    if (previousName.current === currentViewName) return;
    if (previousName.current === subPageName && !currentViewName) transition.current?.goBack({ currentViewName });
    else transition.current?.goForward({ currentViewName });
    previousName.current = currentViewName;
  });

  const getPage = (name: unknown) => {
    if (!name) return root;
    return name === subPageName ? subPage : <PavTextBodyOne>404</PavTextBodyOne>;
  };
  return (
    <PavTransition
      ref={transition}
      initialPayload={{ currentViewName }}
      getPage={({ payload }) => getPage(payload.currentViewName)}
      pageStyle={styles.slide}
    />
  );
}

const { backgroundColor, borderColor } = lightThemeVariables;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor },
  slide: { backgroundColor },
  subBar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: layoutVariables.heightEntity,
    paddingLeft: layoutVariables.marginM,
    paddingRight: 6,
    borderBottomWidth: 1,
    borderColor,
  },
  subBarText: { flex: 1 },
});
