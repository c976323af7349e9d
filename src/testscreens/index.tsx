/*
 * Collects the test screens in one table keyed by name and supplies a fallback component for a
 * name that is not in it. The shorthand entries make each key equal to the imported identifier, so
 * renaming a component also changes the name by which it is found, and upper and lower case count.
 * Importing the table loads the module of every screen, so top-level constants such as the items
 * of TestPanel are built then, while a component runs only when rendered. A new screen needs both
 * an import and an entry.
 */
import type { ComponentType } from 'react';
import { Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { TestBarCodeScanner, TestImagePicker, TestSlider, TestTextFieldPage } from './fields/inputScreens';
import { TestSandbox } from './fields/TestSandbox';
import { TestViewLayouts } from './fields/TestViewLayouts';
import {
  TestFourBoxSquareFormLayout,
  TestSingleFormLayout,
  TestTabFormLayout,
  TestThreeOneLeftFormLayout,
  TestThreeOneOverFormLayout,
  TestThreeOneRightFormLayout,
  TestThreeOneUnderFormLayout,
} from './layouts/formLayoutScreens';
import { TestSizing, TestSizing2 } from './layouts/sizingScreens';
import { TestEngine } from './layouts/TestEngine';
import { TestCompactList } from './lists/TestCompactList';
import TestListPage from './lists/TestListPage';
import { TestSimplePullDownRefresh } from './lists/TestSimplePullDownRefresh';
import {
  TestLoadingStatus,
  TestPageWithHeader,
  TestProgressFormPage,
  TestRoute,
  TestRouterRoute,
  TestSimplePage,
} from './pageScreens';
import { TestDropDownPage } from './popups/TestDropDownPage';
import { TestMenuPage } from './popups/TestMenuPage';
import { TestModalPage } from './popups/TestModalPage';
import { TestRUKCommentPage, TestRUKWorkPackageListPage } from './rukScreens';
import { TestAnnotator } from './TestAnnotator';
import { TestMapPage } from './TestMapPage';
import { TestPanel } from './TestPanel';

/** The screens that `EXPO_PUBLIC_TEST_COMPONENT` may name. None of them does anything before it is shown. */
export const testComponents: Readonly<Record<string, ComponentType>> = {
  TestAnnotator,
  TestEngine,
  TestSizing,
  TestSizing2,
  TestCompactList,
  TestListPage,
  TestLoadingStatus,
  TestMapPage,
  TestMenuPage,
  TestDropDownPage,
  TestModalPage,
  TestPageWithHeader,
  TestPanel,
  TestProgressFormPage,
  TestRoute,
  TestSandbox,
  TestRUKCommentPage,
  TestRUKWorkPackageListPage,
  TestSimplePage,
  TestTabFormLayout,
  TestFourBoxSquareFormLayout,
  TestThreeOneLeftFormLayout,
  TestThreeOneRightFormLayout,
  TestThreeOneOverFormLayout,
  TestThreeOneUnderFormLayout,
  TestSingleFormLayout,
  TestSimplePullDownRefresh,
  TestTextFieldPage,
  TestImagePicker,
  TestViewLayouts,
  TestBarCodeScanner,
  TestRouterRoute,
  TestSlider,
};

/** Stands in for a name that no screen has. */
export function TestComponent() {
  return (
    <SafeAreaView>
      <Text>No test component found!</Text>
    </SafeAreaView>
  );
}

/**
 * The default export is the fallback, not the table, which has to be imported by its name. Looking
 * up an unknown name in the table gives undefined, which React cannot render, so the result needs
 * a check before use.
 */
export default TestComponent;
