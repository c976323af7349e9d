/*
 * Covers a card, its basic content and a list of cards. The card hands its item to the owner's
 * callbacks, with an empty object for a missing one. The content reads its lines from the item
 * through accessors in its props, using textThrough for the text and hasAny for whether a part
 * shows. No state is kept here.
 */
import { stopEvent, type CoreContext, type WithEvent } from '../context';
import type { Accessor } from '../utilities';
import { textThrough, type ItemHandler } from '../logic/listItem';

type Card = CoreContext<{
  actionButton1Text: string;
  actionButton2Text: string;
  getContent(item: object): unknown;
  item: object;
  onActionButton1Click: ItemHandler;
  onActionButton2Click: ItemHandler;
  onClick: ItemHandler;
}> &
  WithEvent;

export const pavCardCore = {
  getContent: ({ props }: Card) => props?.getContent?.(props.item ?? {}),
  getActionButton1Text: ({ props }: Card) => props?.actionButton1Text ?? '',
  getActionButton2Text: ({ props }: Card) => props?.actionButton2Text ?? '',
  // Needs both a text and a handler; with only one of them the button stays hidden.
  getIsActionButton1Visible: ({ props }: Card) => !!(props?.actionButton1Text && props.onActionButton1Click),
  getIsActionButton2Visible: ({ props }: Card) => !!(props?.actionButton2Text && props.onActionButton2Click),
  handleActionButton1Click: (context: Card) => act(context, context.props?.onActionButton1Click),
  handleActionButton2Click: (context: Card) => act(context, context.props?.onActionButton2Click),
  handleClick: ({ props }: Card) => props?.onClick?.(props.item ?? {}),
};

/** A click on a button is none on its card. */
function act({ props, e }: Card, action?: ItemHandler) {
  action?.(props?.item ?? {});
  // Comes after the handler, and also when none was given.
  stopEvent(e);
}

/**
 * Spells out six text accessors, from leftTextLine1TextAccessor to rightTextLine3TextAccessor, and
 * the handlers icon1Action to icon3Action.
 */
type ContentProps = Record<`${'left' | 'right'}TextLine${1 | 2 | 3}TextAccessor`, Accessor<string>> &
  Record<`icon${1 | 2 | 3}Action`, ItemHandler>;

type Content = CoreContext<ContentProps & { item: object }>;

/**
 * Makes a getter that is true when at least one of the named props is set. It looks at the prop
 * and not at the text found, so an accessor that yields an empty text still shows its line.
 */
const hasAny =
  (...names: (keyof ContentProps)[]) =>
  ({ props }: Content) =>
    names.some((name) => props?.[name]);

export const pavCardContentBasicCore = {
  getIsLeftTextLine1Visible: hasAny('leftTextLine1TextAccessor'),
  getIsLeftTextLine2Visible: hasAny('leftTextLine2TextAccessor'),
  getIsLeftTextLine3Visible: hasAny('leftTextLine3TextAccessor'),
  getIsRightTextLine1Visible: hasAny('rightTextLine1TextAccessor'),
  getIsRightTextLine2Visible: hasAny('rightTextLine2TextAccessor'),
  getIsRightTextLine3Visible: hasAny('rightTextLine3TextAccessor'),
  getLeftTextLine1Text: textThrough('leftTextLine1TextAccessor'),
  getLeftTextLine2Text: textThrough('leftTextLine2TextAccessor'),
  getLeftTextLine3Text: textThrough('leftTextLine3TextAccessor'),
  getRightTextLine1Text: textThrough('rightTextLine1TextAccessor'),
  getRightTextLine2Text: textThrough('rightTextLine2TextAccessor'),
  getRightTextLine3Text: textThrough('rightTextLine3TextAccessor'),
  // The second line counts as the last when the third has no accessor, which is the same test that
  // hides the third.
  getLeftTextLine2ClassMap: ({ props }: Content) => ({
    'pav-card-content-basic__content__left__text-line-2--is-last-line': !props?.leftTextLine3TextAccessor,
  }),
  getIsIcon1Visible: hasAny('icon1Action'),
  getIsIcon2Visible: hasAny('icon2Action'),
  getIsIcon3Visible: hasAny('icon3Action'),
  getIsIconsVisible: hasAny('icon1Action', 'icon2Action', 'icon3Action'),
};

export const pavCardListCore = {
  getFilteredItems: ({ props }: CoreContext<{ items: readonly object[] }>) => props?.items ?? [],
};
