/*
 * Joins the behaviour that record lists share with the look of this one: the frame supplies data,
 * touch handlers and paging, and the row content, colours and scroll bars are added here. Each
 * underlay colour comes from the document's style if it is given there, and from the theme
 * otherwise.
 */
import { observer } from 'mobx-react-lite';
import { rootStore } from '@/core/stores/rootStore';
import type { DefaultListProps } from '@/quarl/platform/listProps';
import { BaseList } from './BaseList';
import { RecordListFrame } from './RecordListFrame';
import { textIn } from './textIn';

/** One row for each record, with the content that the document describes. */
export const DefaultList = observer(function DefaultList(list: DefaultListProps & { extraData?: unknown }) {
  const { xStyle } = list;
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <RecordListFrame list={list}>
      {(shared) => (
        <BaseList
          {...shared}
          onRenderItem={list.onRenderItem}
          extraData={list.extraData}
          holdsFields={list.holdsFields}
          underlayColor={textIn(xStyle, 'listUnderlayColor') ?? theme.listUnderlayColor}
          selectedUnderlayColor={textIn(xStyle, 'listSelectedUnderlayColor') ?? theme.listSelectedUnderlayColor}
          tapUnderlayColor={textIn(xStyle, 'listTapUnderlayColor') ?? theme.listTapUnderlayColor}
          alternatingColors={textIn(xStyle, 'listAlternatingColors')}
          disabled={xStyle?.disableItemTaps === true}
          separatorComponent={null}
          showVerticalScrollBar={list.showVerticalScrollBar}
          showHorizontalScrollBar={list.showHorizontalScrollBar}
          onDoublePress={ignore}
        />
      )}
    </RecordListFrame>
  );
});

/**
 * Having a handler makes a tap wait for a second one, so a double tap does nothing. Without it
 * each tap would be reported at once, and the record chosen twice.
 */
const ignore = () => {};
