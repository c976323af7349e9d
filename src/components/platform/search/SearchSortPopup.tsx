/*
 * Shows the search and sort form in a modal popup while `showSearch` is set. The other props go to
 * the form as they are, and a press on the overlay counts as its cancel.
 */
import { observer } from 'mobx-react-lite';
import { PopupModal } from '@/components/platform/popups/PopupModal';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { SearchSortForm, type SearchSortFormProps } from './SearchSortForm';

export const SearchSortPopup = observer(function SearchSortPopup({
  showSearch,
  ...form
}: SearchSortFormProps & { showSearch: boolean }) {
  // This unmounts the form, so state held inside it is lost and the next opening starts from the
  // props.
  if (!showSearch) return null;
  const modal = { backgroundColor: rootStore.themeStore.getSanitizedTheme().colors.transparent };
  return (
    <PopupModal
      label={serviceFactory.lang.searchSort.title}
      modalWidthRatio={0.85}
      contextStyles={{ modal }}
      onPressOverlay={() => form.onCancel()}
    >
      <SearchSortForm {...form} />
    </PopupModal>
  );
});
