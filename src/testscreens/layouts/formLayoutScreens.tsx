/*
 * Makes one screen component for each form layout, all in the same frame of a safe area and a
 * panel with a markup title. The layouts are filled from a few sample elements that several
 * screens share. The screens take no props and hold no state themselves.
 */
import type { ReactElement } from 'react';
import { FlatList, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { FourBoxSquareFormLayout } from '@/components/platform/layouts/FourBoxSquareFormLayout';
import { SingleFormLayout } from '@/components/platform/layouts/SingleFormLayout';
import { TabsFormLayout } from '@/components/platform/layouts/TabsFormLayout';
import { ThreeOneLeftFormLayout } from '@/components/platform/layouts/ThreeOneLeftFormLayout';
import { ThreeOneOverFormLayout } from '@/components/platform/layouts/ThreeOneOverFormLayout';
import { ThreeOneRightFormLayout } from '@/components/platform/layouts/ThreeOneRightFormLayout';
import { ThreeOneUnderFormLayout } from '@/components/platform/layouts/ThreeOneUnderFormLayout';
import { Panel } from '@/components/platform/panel/Panel';
import { common } from '@/testscreens/shared/styles';

/**
 * Returns a component, not an element. The layout is created once, when the module loads, and each
 * render places that same element again, so React can skip it unless state or context inside it
 * has changed.
 */
const screenOf = (layout: ReactElement) => () => (
  <SafeAreaView style={common.fill}>
    <Panel markupTitle>{layout}</Panel>
  </SafeAreaView>
);
/**
 * The text doubles as the React key, so the texts of one call have to differ.
 */
const asElements = (...texts: string[]) => texts.map((text) => <Text key={text}>{text}</Text>);

const three = asElements('Test 1', 'Test 2', 'Test 3');
const four = asElements(' Text 1 ', ' Text 2 ', ' Text 3 ', ' Text 4 ');
/**
 * FlatList takes the key field of an item as its React key by default, so the third tab needs no
 * keyExtractor.
 */
const rows = [
  { key: '9', text: 'Component 3-A' },
  { key: '10', text: 'Component 3-B' },
];
const tabs = [
  { title: 'Tab 1', childElement: <Text>Component 1</Text> },
  { title: 'Tab 2', childElement: <Text>Component 2</Text> },
  { title: 'Tab 3', childElement: <FlatList data={rows} renderItem={({ item }) => <Text>{` ${item.text} `}</Text>} /> },
];

export const TestThreeOneLeftFormLayout = screenOf(<ThreeOneLeftFormLayout formElements={three} />);
export const TestThreeOneRightFormLayout = screenOf(<ThreeOneRightFormLayout formElements={three} />);
export const TestThreeOneOverFormLayout = screenOf(<ThreeOneOverFormLayout formElements={three} />);
export const TestThreeOneUnderFormLayout = screenOf(<ThreeOneUnderFormLayout formElements={three} />);
export const TestFourBoxSquareFormLayout = screenOf(<FourBoxSquareFormLayout formElements={four} />);
/**
 * This layout takes a single element instead of an array, so it gets just the first of the four, "
 * Text 1 ".
 */
export const TestSingleFormLayout = screenOf(<SingleFormLayout formElement={four[0]} />);
export const TestTabFormLayout = screenOf(<TabsFormLayout labeledFormElements={tabs} />);
