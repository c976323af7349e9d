/*
 * Builds a page that shows one fixed message in place of a record. The caller picks the message by
 * its key in the language texts, and the result is a component for a form whose only child used
 * here is the details store. That store also stands in as the dialog store of the frame.
 */
import { View } from 'react-native';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory } from '@/core/zucore';
import { DetailsFrame } from './shared/details';
import { productPage, useRecord } from './shared/productPage';
import { RukPanelHeader } from './shared/RukPanelHeader';
import type { SelectorFormStore } from './stores';
import { PageText } from '@/pages/ruk/shared/PageText';

/** The page for the form with which the server says that something does not exist. */
export const notAvailablePage = (message: keyof typeof serviceFactory.lang.ruk.notAvailable) =>
  productPage(
    ({ detailsStore }: SelectorFormStore) => ({ detailsStore }),
    function NotAvailablePage({ detailsStore, ...page }) {
      // The rest of the props stay together in page, because the frame below needs them too.
      useRecord(detailsStore, page.onError, 'once');
      const { notFoundDialogs, renderFooterLogo } = briefcaseStyles();
      return (
        <>
          <DetailsFrame page={{ ...page, dialogStore: detailsStore }}>
            <View style={notFoundDialogs.container}>
              <PageText style={notFoundDialogs.infoText}>{serviceFactory.lang.ruk.notAvailable[message]}</PageText>
            </View>
          </DetailsFrame>
          <RukPanelHeader renderLogo={renderFooterLogo} />
        </>
      );
    },
  );
